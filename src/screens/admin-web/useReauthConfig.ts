import type { MobileBridgeClient, ReauthConfig } from '@ledgora/mobile-bridge';
import { getInstallId } from '@ledgora/platform';
import { useMemo } from 'react';
import { ADMIN_WEB_HOST, IDENTITY_SERVICE_APPS } from '#core/settings';
import { signInAgain, useLatestIdentity } from './latestIdentity';

const admin = IDENTITY_SERVICE_APPS['toravel-admin'];

/** Lets pages ask the user to sign in again. */
export function useReauthConfig(client?: MobileBridgeClient): ReauthConfig | undefined {
  const identity = useLatestIdentity();
  return useMemo(() => {
    if (!client) return undefined;
    const { login, ...person } = signInAgain(identity);
    return {
      ...person,
      identityLogin: login,
      postMessage: (reply) => client.postMessage(JSON.stringify(reply)),
      getInitialAdminUrl: () => client.state.initialAdminUrl.peek(),
      getDeviceInstallId: getInstallId,
      async authenticateWebViews(url) {
        const { account, identityClient } = identity.current;
        if (!account) return;
        await identityClient.authenticateWebviews(
          account,
          admin.audienceId,
          admin.scopes[0] ?? '',
          `https://${ADMIN_WEB_HOST}`,
          new URL(url).pathname,
          { forwardExistingWebviewCookiesForReauth: true },
        );
      },
    };
  }, [client, identity]);
}
