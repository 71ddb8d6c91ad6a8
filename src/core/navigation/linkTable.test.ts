import { Observability } from '@ledgora/observability';
import type { RouteRecord } from './defineRoute';
import { bankingPath, findLinkTarget } from './linkTable';

const id = (name: string) => ({ name, type: 'id', description: '' }) as const;
const route = (name: string, path: string, more: Partial<RouteRecord> = {}): RouteRecord => ({
  id: `ledgora:${name}`,
  name,
  path,
  component: () => null,
  navigationType: 'screen',
  title: { en: name },
  ...more,
});
const routes = [
  route('Card', 'cards/:cardId', { params: [id('cardId')] }),
  route('Cards', 'cards'),
  route('OrderCard', 'cards/order', { linkable: false }),
  route('Transaction', 'accounts/:accountId/transactions/:transactionId', {
    params: [
      id('accountId'),
      {
        name: 'transactionId',
        type: 'opaque',
        maxLength: 8,
        pattern: '[A-Za-z0-9_-]+={0,2}',
        reason: 'the bank makes it',
        description: '',
      },
    ],
  }),
];

test.each([
  ['cards', { name: 'Cards', params: {} }],
  [
    '/cards/12?tab=1&__proto__=2',
    { name: 'Card', params: { cardId: '12' }, logged: 'Dropped 2 undeclared parameters of Card' },
  ],
  ['cards/order', { logged: 'Dropped parameter cardId of Card: malformed' }],
  ['cards/012', { logged: 'Dropped parameter cardId of Card: malformed' }],
  ['cards/123456789012345678901', { logged: 'Dropped parameter cardId of Card: too-long' }],
  ['cards/%E0%A4%A', { logged: 'Dropped parameter cardId of Card: not-a-string' }],
  ['cards/12/extra', {}],
  [
    'accounts/7/transactions/aB_-9==',
    { name: 'Transaction', params: { accountId: '7', transactionId: 'aB_-9==' } },
  ],
  [
    'accounts/7/transactions/a%2Fb',
    { logged: 'Dropped parameter transactionId of Transaction: malformed' },
  ],
  [
    'accounts/7/transactions/123456789',
    { logged: 'Dropped parameter transactionId of Transaction: too-long' },
  ],
])('the link %s leads to %j', (link, expected) => {
  const warn = jest.spyOn(Observability.logger, 'warn').mockReturnValue(undefined);
  const target = findLinkTarget(link, routes);
  const logged = warn.mock.calls[0]?.[0].message;
  warn.mockRestore();
  // Compared as one: a link that unexpectedly leads nowhere then shows why.
  expect({ name: target?.route.name, params: target?.params, logged }).toEqual(expected);
});

test.each([
  ['com.vendrix.banking://cards/12', 'cards/12'],
  ['https://banking.example/cards/12?a=b', 'cards/12?a=b'],
  ['com.vendrix.ledgora://auth/callback?code=1', undefined],
  ['https://banking.example.evil/cards', undefined],
  ['javascript:alert(1)', undefined],
])('%s names the page %s', (url, path) => {
  expect(bankingPath(url, ['banking.example'])).toBe(path);
});
