import type { Account } from '@ledgora/identity';
import type { MobileBridgeClient, ReauthConfig } from '@ledgora/mobile-bridge';
import { getInstallId } from '@ledgora/platform';
import { useMemo } from 'react';
import { ADMIN_WEB_HOST, IDENTITY_SERVICE_APPS } from '#core/settings';
import { useLatestIdentity } from './useLatestIdentity';

const admin = IDENTITY_SERVICE_APPS['toravel-admin'];

/** For pages that want to be sure who is there. */
export function useReauthConfig(client?: MobileBridgeClient): ReauthConfig | undefined {
  const identity = useLatestIdentity();
  return useMemo(
    () =>
      client && {
        postMessage: (reply) => client.postMessage(JSON.stringify(reply)),
        getInitialAdminUrl: () => client.state.initialAdminUrl.peek(),
        getAccount: () => identity.current.account,
        getDeviceInstallId: getInstallId,
        identityLogin: (options) => identity.current.identityClient.login(options),
        // Only accounts that the login has given.
        logout: (account) => identity.current.identityClient.logout(account as Account),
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
      },
    [client, identity],
  );
}
