import { createSamePersonLogin } from '@ledgora/mobile-bridge';
import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { type IdentityContextValue, VendrixIdentityContext } from '#core/account';
import { signInAgain, useLatestIdentity } from './latestIdentity';

const ada = () => ({ userInfo: { sub: 'ada' }, session: { isLeaving: false } });

test.each<[string, (identity: { account?: ReturnType<typeof ada> }) => void, string[]]>([
  ['does nothing else', () => {}, ['signed in']],
  [
    'is logging out',
    ({ account }) => Object.assign(account?.session ?? {}, { isLeaving: true }),
    ['logged out'],
  ],
  ['has logged out', (identity) => Object.assign(identity, { account: undefined }), ['logged out']],
])('a page asks for a new login, and the user %s meanwhile', async (_name, happen, expected) => {
  const done: string[] = [];
  const identity = {
    account: ada(),
    setAccount: () => done.push('signed in'),
    identityClient: {
      async login() {
        happen(identity);
        return ada();
      },
      logout: async () => done.push('logged out'),
    },
  };
  const { result } = renderHook(useLatestIdentity, {
    wrapper: ({ children }: PropsWithChildren) => (
      <VendrixIdentityContext value={identity as unknown as IdentityContextValue}>
        {children}
      </VendrixIdentityContext>
    ),
  });
  const login = createSamePersonLogin(signInAgain(result.current));
  await login({ signUpEnabled: false }).catch(() => {});
  expect(done).toEqual(expected);
});
