import type { AdminAuth } from '@ledgora/admin-auth';
import type { Account, IdentityClient } from '@ledgora/identity';
import { createContext, use } from 'react';

/** The signed-in session, as the identity provider hands it to the app. */
export interface IdentityContextValue {
  account: Account | undefined;
  setAccount(account: Account | undefined): void;
  /** A fresh UUID for every login. */
  sessionId: string | undefined;
  setSessionId(sessionId: string | undefined): void;
  identityClient: IdentityClient;
  adminAuth: AdminAuth;
}

export const VendrixIdentityContext = createContext<IdentityContextValue | null>(null);

export function useIdentityContext() {
  const value = use(VendrixIdentityContext);
  if (!value)
    throw new Error(
      "This hook must be called from within an <VendrixIdentityProvider>.  We recommend putting this as a provider for your application; it's how it was designed.",
    );
  return value;
}

export interface StepUpResult {
  /** Present after an approval by push message, absent after a login in the browser. */
  pushCode?: string;
}

export interface StepUp {
  /** Asks the signed-in person to prove who they are; rejects when they give up. */
  getStepUpToken(pushAvailable: boolean): Promise<StepUpResult>;
}

/**
 * Gives each caller a step-up of its own. The session layer provides it, since the GraphQL clients
 * need a step-up that itself sends GraphQL requests.
 */
export const StepUpContext = createContext<() => StepUp>(() => {
  throw new Error('Step-up authentication is used outside the identity provider.');
});

export const useStepUp = () => use(StepUpContext)();
