import { ApolloError } from '@apollo/client';
import { deviceSimulator } from '@ledgora/platform';
import { AuthChallengeCancelledError } from '#core/errors';
import { connectAccount, pickAccount, startLink } from './bankLink';

const logged = { tags: [], refused: 'refused', failed: 'failed' };
const userErrors = [{ code: null, field: null, message: 'This bank is closed.' }];
const offer = { linkToken: 'a secret', externalAccountId: '7', userErrors: [] };
const errors = [{ message: 'No such field' }] as never;
const cancelled = new ApolloError({ networkError: new AuthChallengeCancelledError('No code') });

afterEach(() => deviceSimulator.reset());

test.each<[string, () => Promise<object>, object]>([
  [
    'an offer',
    async () => ({ data: { initiatePlaidConnection: offer } }),
    { status: 'started', linkToken: 'a secret', externalAccountId: '7' },
  ],
  [
    'an offer beside an error',
    async () => ({ data: { initiatePlaidConnection: offer }, errors }),
    { status: 'failure', errorMessage: 'No such field' },
  ],
  [
    'a refusal',
    async () => ({ data: { initiatePlaidConnection: { ...offer, userErrors } } }),
    {
      status: 'failure',
      errorMessage: 'This bank is closed.',
      explanation: 'This bank is closed.',
    },
  ],
  [
    'an offer without an id',
    async () => ({ data: { initiatePlaidConnection: { ...offer, externalAccountId: null } } }),
    { status: 'failure', errorMessage: 'Invalid plaidLinkToken. token: true, externalAccountId: ' },
  ],
  [
    'a proof that the person broke off',
    () => Promise.reject(cancelled),
    { status: 'cancelled', errorMessage: 'No code' },
  ],
])('%s, when a link begins', async (_name, send, outcome) => {
  expect(await startLink(send as never, logged)).toEqual(outcome);
});

const started = { status: 'started', linkToken: 'a secret', externalAccountId: '7' } as const;

test.each([
  ['two accounts', 'picked'],
  ['no name', 'failure'],
  ['exit', 'cancelled'],
  ['error', 'cancelled'],
  ['broken', 'failure'],
] as const)('"%s" at the other bank: %s', async (answer, status) => {
  deviceSimulator.plaidAnswer.set(answer);
  const outcome = await pickAccount(started);
  expect(outcome).toMatchObject({ status });
  if (outcome.status === 'picked')
    expect(outcome.account).toEqual({
      externalAccountId: '7',
      publicToken: expect.any(String),
      institutionId: expect.any(String),
      institutionName: 'Dockside Bank',
      accountName: 'Business checking',
      externalAccountNumberMask: '4417',
    });
  else expect(outcome.errorMessage ?? '').not.toContain('secret');
});

const lost = new Error('cut');
const unknown = () => Promise.reject(lost);
const connected = { status: 'connected', externalAccountId: '7' };

test.each<[string, object | Error, () => Promise<{ id: string }[]>, object]>([
  [
    'connected',
    { data: { connectBankAccount: { externalAccount: { id: '7' }, userErrors: [] } } },
    unknown,
    connected,
  ],
  ['connected though the answer got lost', lost, async () => [{ id: '6' }, { id: '7' }], connected],
  [
    'not connected, and the answer got lost',
    lost,
    async () => [{ id: '6' }],
    { status: 'failure', errorMessage: 'cut', isUnclear: true },
  ],
  ['perhaps connected', { data: null }, unknown, { status: 'failure', isUnclear: true }],
  [
    'refused',
    { data: { connectBankAccount: { externalAccount: null, userErrors } } },
    unknown,
    { status: 'failure', errorMessage: 'This bank is closed.', isUnclear: false },
  ],
  ['given up', cancelled, unknown, { status: 'cancelled', errorMessage: 'No code' }],
])('an account is %s', async (_name, answer, loadLinked, outcome) => {
  const send = async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  };
  expect(await connectAccount({ externalAccountId: '7', send, loadLinked }, logged)).toMatchObject(
    outcome,
  );
});
