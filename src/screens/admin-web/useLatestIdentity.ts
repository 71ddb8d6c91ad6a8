import { useLayoutEffect, useRef } from 'react';
import { useIdentityContext } from '#core/account';

/** Whoever is signed in when it is read: web views outlive the moment in which they were set up. */
export function useLatestIdentity() {
  const { account, identityClient } = useIdentityContext();
  const latest = useRef({ account, identityClient });
  useLayoutEffect(() => {
    latest.current = { account, identityClient };
  });
  return latest;
}
