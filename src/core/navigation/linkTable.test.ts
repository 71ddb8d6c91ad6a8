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
  ['cards', 'Cards', {}],
  ['/cards/12?tab=1&__proto__=2', 'Card', { cardId: '12' }],
  ['cards/order', undefined, undefined],
  ['cards/012', undefined, undefined],
  ['cards/123456789012345678901', undefined, undefined],
  ['cards/%E0%A4%A', undefined, undefined],
  ['cards/12/extra', undefined, undefined],
  ['accounts/7/transactions/aB_-9==', 'Transaction', { accountId: '7', transactionId: 'aB_-9==' }],
  ['accounts/7/transactions/a%2Fb', undefined, undefined],
  ['accounts/7/transactions/123456789', undefined, undefined],
])('the link %s opens %s', (link, name, params) => {
  const target = findLinkTarget(link, routes);
  expect(target?.route.name).toBe(name);
  expect(target?.params).toEqual(params);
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
