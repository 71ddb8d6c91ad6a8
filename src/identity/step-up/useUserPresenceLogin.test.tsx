import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { type IdentityContextValue, VendrixIdentityContext } from '#core/account';
import { useUserPresenceLogin } from './useUserPresenceLogin';

test('a user presence login updates the account, and doesn’t sign in a user who was signed out meanwhile', async () => {
  const session = { isLeaving: false };
  const account = { userInfo: { sub: 'mara', email: 'mara@harbor.example' }, session };
  const signedIn: unknown[] = [];
  const signedOut: unknown[] = [];
  const identity = {
    account,
    setAccount: (next: unknown) => signedIn.push(next),
    identityClient: {
      async login() {
        session.isLeaving = true;
        return { ...account, session: { isLeaving: false } };
      },
      logout: async (answered: unknown) => signedOut.push(answered),
    },
  } as unknown as IdentityContextValue;
  const wrapper = ({ children }: PropsWithChildren) => (
    <VendrixIdentityContext value={identity}>{children}</VendrixIdentityContext>
  );

  const { result } = renderHook(() => useUserPresenceLogin(), { wrapper });
  expect(await result.current.userPresenceLogin()).toEqual({ status: 'cancelled' });
  expect(signedIn).toEqual([]);
  expect(signedOut).toHaveLength(1);

  // Two-step authentication that was set up there isn't asked for again here.
  const answered = { ...account, userInfo: { ...account.userInfo, tfaEnabled: true } };
  session.isLeaving = false;
  identity.identityClient.login = async () => answered as never;
  expect(await result.current.userPresenceLogin()).toMatchObject({ status: 'success' });
  expect(signedIn).toEqual([answered]);
});
