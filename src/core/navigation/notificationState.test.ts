import { parseGid } from '#core/schema';
import { getValtrioNavigationStateFromNotificationType } from './notificationState';

const card = { cardId: '12' };
const check = {
  transactionGid: 'gid://vendrix/Transaction/5',
  financialAccountId: 'gid://vendrix/Account/7',
};

test.each([
  ['card_purchase_declined_spending_limit', card, 'Wallet', 'Card', card],
  ['card_purchase_declined_spending_limit', {}, 'Now', undefined, undefined],
  [
    'check_deposit_action_required',
    check,
    'Timeline',
    'TransactionDetails',
    { transactionId: check.transactionGid, bankAccountId: '7' },
  ],
  ['check_deposit_action_required', card, 'Now', undefined, undefined],
  ['something_new', check, 'Now', undefined, undefined],
])('%s with %j', (type, data, tab, page, params) => {
  const { index, routes } = getValtrioNavigationStateFromNotificationType(type, data);
  expect(routes[0]?.state?.routes[0]?.name).toBe(tab);
  expect(routes[1]?.name).toBe(page);
  expect(routes[1]?.params).toEqual(params);
  expect(index).toBe(routes.length - 1);
});

test.each([
  ['gid://vendrix/BankAccount/1_a-B?x=/2', '1_a-B'],
  ['https://vendrix/BankAccount/1', ''],
  ['gid://vendrix/BankAccount/', ''],
  [undefined, ''],
])('the id of %s is "%s"', (gid, id) => {
  expect(parseGid(gid)).toBe(id);
});
