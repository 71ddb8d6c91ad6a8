import { useEffect } from 'react';
import type { AdminWebviewMembers, AuthenticateWebviews } from '../types/members';
import { createSamePersonLogin, type IdentityLogin } from './createSamePersonLogin';

export const AuthChallengeAction = {
  ReauthRequested: 'reauth',
  ReauthComplete: 'reauth-complete',
} as const;

export const ReauthStatus = {
  Success: 'success',
  Canceled: 'canceled',
  Failed: 'failed',
} as const;

export interface ReauthReply {
  action: typeof AuthChallengeAction.ReauthComplete;
  status: (typeof ReauthStatus)[keyof typeof ReauthStatus];
  /** Only a status of "failed" has one. */
  error?: string;
}

export interface ReauthConfig extends Pick<IdentityLogin, 'getAccount' | 'logout'> {
  postMessage(reply: ReauthReply): void;
  getInitialAdminUrl(): string | undefined;
  getDeviceInstallId(): Promise<string>;
  identityLogin: IdentityLogin['login'];
  authenticateWebViews: AuthenticateWebviews;
}

function isReauthRequest(text: string): boolean {
  try {
    return JSON.parse(text)?.action === AuthChallengeAction.ReauthRequested;
  } catch {
    return false;
  }
}

async function signInAgain(config: ReauthConfig) {
  const { getAccount, identityLogin, logout, postMessage } = config;
  const reply = (status: ReauthReply['status'], error?: string) =>
    postMessage({ action: AuthChallengeAction.ReauthComplete, status, ...(error && { error }) });
  const account = getAccount();
  if (!account) return reply(ReauthStatus.Failed, 'No identity account available.');
  const initialAdminUrl = config.getInitialAdminUrl();
  if (!initialAdminUrl) return;

  try {
    await createSamePersonLogin({ getAccount, login: identityLogin, logout })({
      emailLoginHint: account.email,
      signUpEnabled: false,
      deviceInstallId: await config.getDeviceInstallId(),
      userPresence: true,
    });
    await config.authenticateWebViews(initialAdminUrl);
    reply(ReauthStatus.Success);
  } catch (error) {
    if ((error as { type?: unknown } | undefined)?.type === 'userCancelledFlow')
      return reply(ReauthStatus.Canceled);
    reply(ReauthStatus.Failed, error instanceof Error ? error.message : 'Unknown error');
  }
}

/** Handles pages that ask the user to sign in again before a sensitive action. */
export function useReauthFlow(
  client: Pick<AdminWebviewMembers, 'addOnMessageListener'>,
  isRootScreen: boolean,
  config?: ReauthConfig,
) {
  useEffect(() => {
    // The client's other screens receive the same message; one answer is enough.
    if (!isRootScreen || !config) return;
    return client.addOnMessageListener((text) => {
      if (isReauthRequest(text)) void signInAgain(config);
    });
  }, [client, isRootScreen, config]);
}
