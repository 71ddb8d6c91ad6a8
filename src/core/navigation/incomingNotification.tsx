import { createContext, type PropsWithChildren, useContext, useMemo, useState } from 'react';

/** A notification that the user has opened, until the app can show its screen. */
export interface IncomingNotification {
  openedAt: number;
  type: string;
  shopDomain: string;
  businessId?: string;
  cardId?: string;
  transactionGid?: string;
  financialAccountId?: string;
}

interface IncomingNotificationState {
  incomingNotification?: IncomingNotification;
  setIncomingNotification(notification: IncomingNotification): void;
  clearIncomingNotification(): void;
}

const IncomingNotificationContext = createContext<IncomingNotificationState | undefined>(undefined);

export function IncomingNotificationProvider({ children }: PropsWithChildren) {
  const [incomingNotification, setIncomingNotification] = useState<IncomingNotification>();
  const state = useMemo(
    () => ({
      incomingNotification,
      setIncomingNotification,
      clearIncomingNotification: () => setIncomingNotification(undefined),
    }),
    [incomingNotification],
  );
  return (
    <IncomingNotificationContext.Provider value={state}>
      {children}
    </IncomingNotificationContext.Provider>
  );
}

export function useIncomingPushNotificationContext(): IncomingNotificationState {
  const state = useContext(IncomingNotificationContext);
  if (!state) throw new Error('This hook must be used within an IncomingNotificationProvider');
  return state;
}
