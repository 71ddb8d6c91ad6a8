import { type Account, UserInfoError } from '@ledgora/identity';
import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useIdentityContext } from '#core/account';

/** Notices when the user has turned two-step authentication on or off elsewhere, such as at their computer. */
export function useUserInfoUpdates() {
  const { account, setAccount, identityClient } = useIdentityContext();
  /** The session whose user info needn't be loaded now. */
  const latest = useRef<{ session?: Account['session']; isRefused?: boolean }>({});

  const take = useEffectEvent((stored: Account[]) => {
    // Not found if the user has logged out meanwhile.
    const updated = stored.find(({ session }) => session === account?.session);
    if (updated && updated.userInfo.tfaEnabled !== account?.userInfo.tfaEnabled)
      setAccount(updated);
  });
  const update = useEffectEvent(async () => {
    if (!account || latest.current.session === account.session) return;
    latest.current = { session: account.session };
    try {
      await identityClient.getUserInfo(account);
      take(await identityClient.getLoggedInAccounts());
    } catch (error) {
      const isRefused = error instanceof UserInfoError && error.isAuthError;
      latest.current = isRefused ? { session: account.session, isRefused } : {};
    }
  });

  useEffect(
    () =>
      identityClient.addIdentityEventListener((event) => {
        // A login has just loaded it. A start by fingerprint takes the stored account instead.
        if (event.type === 'login') latest.current = { session: event.account.session };
      }),
    [identityClient],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each login
  useEffect(() => void update(), [account?.session]);
  useOnNetworkBack(() => void update());
  useOnAppRefocus(() => {
    // Each attempt would renew the tokens in vain.
    if (!latest.current.isRefused) latest.current = {};
    void update();
  });
}
