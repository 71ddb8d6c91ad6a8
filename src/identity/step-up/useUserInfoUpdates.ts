import type { Account } from '@ledgora/identity';
import { useOnAppRefocus } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import { useIdentityContext } from '#core/account';

/** Notices when the user has turned two-step authentication on or off elsewhere, such as at their computer. */
export function useUserInfoUpdates() {
  const { account, setAccount, identityClient } = useIdentityContext();

  const take = useEffectEvent((stored: Account[]) => {
    // Not found if the user has logged out meanwhile.
    const updated = stored.find(({ session }) => session === account?.session);
    if (updated && updated.userInfo.tfaEnabled !== account?.userInfo.tfaEnabled)
      setAccount(updated);
  });
  const update = useEffectEvent(async () => {
    if (!account) return;
    await identityClient.getUserInfo(account);
    take(await identityClient.getLoggedInAccounts());
  });
  const check = () => void update().catch(() => {});

  // A start by fingerprint takes the stored account.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each login
  useEffect(check, [account?.session]);
  useOnAppRefocus(check);
}
