import type { Account } from '@ledgora/identity';
import type { LoginOptions, SignedInAccount } from '@ledgora/mobile-bridge';
import { type RefObject, useLayoutEffect, useRef } from 'react';
import { type IdentityContextValue, useIdentityContext } from '#core/account';

type LatestIdentity = RefObject<IdentityContextValue>;

/**
 * The current session at the time of reading, since web views outlive the render that created them.
 */
export function useLatestIdentity(): LatestIdentity {
  const identity = useIdentityContext();
  const latest = useRef(identity);
  useLayoutEffect(() => {
    latest.current = identity;
  });
  return latest;
}

/** Lets pages sign the same user in again; `createSamePersonLogin` refuses anyone else. */
export function signInAgain(identity: LatestIdentity) {
  const getAccount = () => {
    const { account } = identity.current;
    return account?.session.isLeaving ? undefined : account;
  };
  return {
    getAccount,
    async login(options: LoginOptions) {
      const answered = await identity.current.identityClient.login(options);
      // The former tokens have expired. A user who was signed out meanwhile stays signed out.
      if (answered.userInfo.sub === getAccount()?.userInfo.sub)
        identity.current.setAccount(answered);
      return answered;
    },
    logout: (account: SignedInAccount) =>
      // The bridge only passes accounts that `login` has returned.
      identity.current.identityClient.logout(account as Account),
  };
}
