/*
 * Checks which nulls in a failed answer are filled from the cache, through a whole banking client
 * and a simulated server. A first query caches two accounts; a second one then gets the nulls and
 * errors of the case. The caller must still receive the errors unchanged, while the cached list
 * must match the expected one.
 */
import { gql } from '@apollo/client';
import { deviceSimulator } from '@ledgora/platform';
import { createBankingApolloClient } from '../clients/clients';
import { answerWith } from '../testing/servers';
import { aSession } from '../testing/session';

afterEach(() => deviceSimulator.reset());

/**
 * The alias makes `accounts` the key in data and error paths, and `nickname` comes only from a
 * fragment, so filling has to resolve both.
 */
const accounts = gql`
  query Accounts { business { id accounts: bankAccounts { ...name balance { amount } } } }
  fragment name on BankAccount { id nickname }
`;
const account = gql`
  query Account { business { id bankAccount(id: 1) { id balance { amount } cards { last4 } } } }
`;
/**
 * Without an amount the whole balance is null, not an object with an empty amount.
 */
const anAccount = (id: number, nickname: string | null, amount: string | null) => ({
  __typename: 'BankAccount',
  id,
  nickname,
  balance: amount && { __typename: 'Balance', amount },
});
const inBusiness = (parts: object) => ({ business: { __typename: 'Business', id: 1, ...parts } });
const inList = (...list: unknown[]) => inBusiness({ accounts: list });
const main = anAccount(1, 'Main', '10.00');
const taxes = anAccount(2, 'Taxes', '20.00');

const failed = (path: (string | number)[], code = 'TIMEOUT') => ({
  message: code,
  path,
  extensions: { code },
});
/**
 * Index 0 counts in the new answer, not in the cached list. In the reordered case it is account 2,
 * so 20.00 must come back, not the 10.00 of the account cached first.
 */
const balanceOfFirst = ['business', 'accounts', 0, 'balance'];

// A denied balance and an unreadable nickname are separate nulls while their account is present,
// so only the nickname returns. If `accounts` itself is null, both paths end at that one null, and
// it stays.
test.each([
  [
    'a part of another page',
    account,
    inBusiness({ bankAccount: { ...anAccount(1, 'Main', null), cards: [] } }),
    [failed(['business', 'bankAccount', 'balance'])],
    inList(main, taxes),
  ],
  [
    'a part of a list that has another order now, and nothing else',
    accounts,
    inList(anAccount(2, null, null), main),
    [failed(balanceOfFirst)],
    inList(anAccount(2, null, '20.00'), main),
  ],
  [
    'a whole list, of which the bank could read no more',
    accounts,
    inBusiness({ accounts: null }),
    [failed(balanceOfFirst)],
    inList(main, taxes),
  ],
  [
    'all but what the user may no longer see',
    accounts,
    inList(anAccount(1, null, null), taxes),
    [failed(balanceOfFirst, 'MISSING_PERMISSION'), failed(['business', 'accounts', 0, 'nickname'])],
    inList(anAccount(1, 'Main', null), taxes),
  ],
  [
    'nothing of a list that is missing also because the user may no longer see a part of it',
    accounts,
    inBusiness({ accounts: null }),
    [failed(balanceOfFirst, 'MISSING_PERMISSION'), failed(['business', 'accounts', 0, 'nickname'])],
    inBusiness({ accounts: null }),
  ],
  [
    'nothing beside an error that names no part',
    accounts,
    inList(anAccount(1, 'Main', null), taxes),
    [{ ...failed([]), path: null }],
    inList(anAccount(1, 'Main', null), taxes),
  ],
])('what the bank can’t read stays known: %s', async (_what, query, data, errors, known) => {
  let answer: { data: object; errors: object[] | null } = {
    data: inList(main, taxes),
    errors: null,
  };
  answerWith(() => answer);
  const client = createBankingApolloClient(aSession());
  // `network-only` makes the second query reach the server despite the cached list, and `all`
  // delivers data beside errors instead of rejecting.
  const load = { fetchPolicy: 'network-only', errorPolicy: 'all' } as const;
  await client.query({ query: accounts, ...load });

  answer = { data, errors };
  expect((await client.query({ query, ...load })).errors).toEqual(errors);
  expect(client.readQuery({ query: accounts })).toEqual(known);
});
