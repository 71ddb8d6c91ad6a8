import type { AdminAuth } from '@ledgora/admin-auth';
import type { Account, IdentityClient } from '@ledgora/identity';
import { createContext, use } from 'react';

/** The session, as the identity provider passes it to the app. */
export interface IdentityContextValue {
  account: Account | undefined;
  setAccount(account: Account | undefined): void;
  /** A new UUID for every login. */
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
  /** Asks the user to prove who they are; rejects when they cancel. */
  getStepUpToken(pushAvailable: boolean): Promise<StepUpResult>;
}

/**
 * Creates a step-up for each caller. The session layer provides it through this context, since a
 * step-up itself sends GraphQL requests, and the GraphQL clients need one.
 */
export const StepUpContext = createContext<() => StepUp>(() => {
  throw new Error('Step-up authentication is used outside the identity provider.');
});

export const useStepUp = () => use(StepUpContext)();
