import type { Account } from '@ledgora/identity';
import type { LoginOptions, SignedInAccount } from '@ledgora/mobile-bridge';
import { type RefObject, useLayoutEffect, useRef } from 'react';
import { type IdentityContextValue, useIdentityContext } from '#core/account';

type LatestIdentity = RefObject<IdentityContextValue>;

/** Whoever is signed in when it is read: web views outlive the moment in which they were set up. */
export function useLatestIdentity(): LatestIdentity {
  const identity = useIdentityContext();
  const latest = useRef(identity);
  useLayoutEffect(() => {
    latest.current = identity;
  });
  return latest;
}

/** How pages let the person who is there sign in once more; `createSamePersonLogin` sends others away. */
export function signInAgain(identity: LatestIdentity) {
  const getAccount = () => {
    const { account } = identity.current;
    return account?.session.isLeaving ? undefined : account;
  };
  return {
    getAccount,
    async login(options: LoginOptions) {
      const answered = await identity.current.identityClient.login(options);
      // The former account's tokens have ended. Whoever was signed out meanwhile is not brought back.
      if (answered.userInfo.sub === getAccount()?.userInfo.sub)
        identity.current.setAccount(answered);
      return answered;
    },
    logout: (account: SignedInAccount) =>
      // Only accounts that the login has given.
      identity.current.identityClient.logout(account as Account),
  };
}
