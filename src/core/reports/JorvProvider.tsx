import { JorvClient, Observability } from '@ledgora/observability';
import { windowSize } from '@ledgora/platform';
import {
  createContext,
  type PropsWithChildren,
  use,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { APP_VERSION } from '#core/settings';
import { type JorvEventContext, sendJorvEvent } from './sendJorvEvent';
import { useSessionIds } from './useSessionIds';

type ClientConfig = ConstructorParameters<typeof JorvClient>[0];

interface Jorv {
  client: JorvClient;
  setEventContext(context: JorvEventContext): void;
}

const JorvContext = createContext<Jorv | undefined>(undefined);
let appClient: JorvClient | undefined;

/** The app's one client; later callers' configurations are ignored. */
export function getJorvClient(config: ClientConfig) {
  appClient ??= new JorvClient(config);
  return appClient;
}

export const getLedgoraJorvClient = () =>
  getJorvClient({
    application: 'Ledgora Mobile',
    platform: 'android',
    applicationVersion: APP_VERSION,
  });

/** Sends what the user sees and presses to the event pipeline. */
export function JorvProvider({
  jorvClient,
  children,
}: PropsWithChildren<{ jorvClient?: JorvClient }>) {
  const client = useMemo(() => jorvClient ?? getLedgoraJorvClient(), [jorvClient]);
  // A ref, since no component renders it, and the next event must get its latest value.
  const context = useRef<JorvEventContext>({});
  const [setEventContext] = useState(
    () => (next: JorvEventContext) => void (context.current = next),
  );

  // In a layout effect: the first screen is reported before this component's effects would run.
  useLayoutEffect(() => {
    client.setEventListener({
      onEvent: (event) => sendJorvEvent(event, context.current),
      onError: ({ type, error }) =>
        Observability.logger.error({
          tags: ['JorvProvider'],
          message: `Jorv client error - type: ${type}`,
          error,
        }),
    });
    return () => client.setEventListener({ onEvent() {}, onError() {} });
  }, [client]);

  useLayoutEffect(() => {
    client.setViewport(windowSize.get());
    return windowSize.subscribe((size) => client.setViewport(size));
  }, [client]);

  const jorv = useMemo(() => ({ client, setEventContext }), [client, setEventContext]);
  return <JorvContext value={jorv}>{children}</JorvContext>;
}

export const useOptionalJorv = () => use(JorvContext)?.client;

export function useJorv() {
  const client = useOptionalJorv();
  if (!client) throw new Error('useJorv must be used within a JorvProvider');
  return client;
}

/** Adds the signed-in user and the current business to each event. */
export function JorvEventContextSync() {
  const setEventContext = use(JorvContext)?.setEventContext;
  if (!setEventContext) throw new Error('JorvEventContextSync must be used within a JorvProvider');
  const { identityUuid: identityId, sessionId: sessionToken, businessId } = useSessionIds();

  useLayoutEffect(() => {
    setEventContext({ identityId, sessionToken, businessId });
    return () => setEventContext({});
  }, [setEventContext, identityId, sessionToken, businessId]);
  return null;
}
