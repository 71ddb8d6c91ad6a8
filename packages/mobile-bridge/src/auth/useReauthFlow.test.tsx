import { renderHook, waitFor } from '@testing-library/react-native';
import { type ReauthConfig, type ReauthReply, useReauthFlow } from './useReauthFlow';

const ada = { email: 'ada@harbor.example', userInfo: { sub: 'ada' } };
const ben = { email: 'ben@harbor.example', userInfo: { sub: 'ben' } };

async function listen(config: Partial<ReauthConfig>, isRootScreen = true) {
  const replies: ReauthReply[] = [];
  const listeners = new Set<(text: string) => void>();
  const done: string[] = [];
  const client = {
    addOnMessageListener(listener: (text: string) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  const all: ReauthConfig = {
    postMessage: (reply) => replies.push(reply),
    getInitialAdminUrl: () => 'https://admin.ledgora.localhost/store/harbor',
    getAccount: () => ada,
    getDeviceInstallId: async () => 'phone',
    identityLogin: async () => ada,
    logout: async ({ email }) => void done.push(`${email} logged out`),
    authenticateWebViews: async () => void done.push('web views signed in'),
    ...config,
  };
  await renderHook(() => useReauthFlow(client, isRootScreen, all));
  const say = (text: string) => {
    for (const listener of listeners) listener(text);
  };
  return { say, replies, done };
}
const cancelled = Object.assign(new Error(), { type: 'userCancelledFlow' });

test.each<[string, Partial<ReauthConfig>, Partial<ReauthReply>, string[]]>([
  ['signs in again', {}, { status: 'success' }, ['web views signed in']],
  [
    'signs in to another account',
    { identityLogin: async () => ({ ...ben, email: ada.email }) },
    { status: 'failed', error: 'Account mismatch' },
    [`${ada.email} logged out`],
  ],
  ['gives up', { identityLogin: () => Promise.reject(cancelled) }, { status: 'canceled' }, []],
  [
    'has no connection',
    { authenticateWebViews: () => Promise.reject(new Error('Timed out')) },
    { status: 'failed', error: 'Timed out' },
    [],
  ],
  [
    'is not signed in',
    { getAccount: () => null },
    { status: 'failed', error: 'No identity account available.' },
    [],
  ],
])('a page gets the reply when the user %s', async (_name, config, reply, expected) => {
  const { say, replies, done } = await listen(config);
  for (const text of ['no JSON', 'null', '{"action":"other"}', '{"action":"reauth"}']) say(text);
  await waitFor(() => expect(replies).toEqual([{ action: 'reauth-complete', ...reply }]));
  expect(done).toEqual(expected);
});

test('only the first screen of a web view answers, and only for a page of the admin', async () => {
  const second = await listen({}, false);
  const empty = await listen({ getInitialAdminUrl: () => undefined });
  for (const { say } of [second, empty]) say('{"action":"reauth"}');
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect([...second.replies, ...empty.replies, ...second.done, ...empty.done]).toEqual([]);
});
