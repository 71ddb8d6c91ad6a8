import { I18n } from '@ledgora/i18n';
import { formatShortDate } from '#components/dates';
import {
  TransactionCategory,
  TransactionDirection,
  TransactionLabel,
  TransactionRelation,
  TransferMethod,
} from '#core/schema';
import { groupTransactionsIntoListItems, toListItem } from './listItems';
import { topDateKey } from './topDate';
import { getTransactionAvatarVariant, getTransactionIcon } from './transactionIcon';
import {
  findBankAccount,
  getResolvedCheckDepositStatus,
  getTransactionDisplayTypeKey,
  isYesterday,
  type Transaction,
  toUTCDateKey,
} from './transactionModel';

const { Inbound, Outbound } = TransactionDirection;
const wire = (...relations: TransactionRelation[]) => ({
  __typename: 'TransferMetadata',
  transferMethod: TransferMethod.UsDomesticWire,
  linkedTransactions: relations.map((relation) => ({ relation })),
});
const fee = wire(TransactionRelation.WireTransfer);
const refund = wire(TransactionRelation.WireTransfer, TransactionRelation.WireTransferFee);

test.each([
  ['a wire fee', fee, Outbound, 'WIRE_TRANSFER_FEE', 'TRANSFER_OUTBOUND'],
  ['its refund', refund, Inbound, 'FEE_REVERSAL', 'TRANSFER_INBOUND'],
  ['a wire', wire(), Outbound, 'WIRE_TRANSFER', 'TRANSFER_OUTBOUND'],
  ['a wire that came in', wire(), Inbound, 'TRANSFER_INBOUND', 'TRANSFER_INBOUND'],
  ['one that only names another', fee, Inbound, 'TRANSFER_INBOUND', 'TRANSFER_INBOUND'],
])('%s has its own name where wires are on', (_name, metadata, displayDirection, on, off) => {
  const facts = {
    metadata,
    displayDirection,
    transactionLabelType:
      displayDirection === Inbound
        ? TransactionLabel.InboundTransfer
        : TransactionLabel.OutboundTransfer,
  };
  expect(getTransactionDisplayTypeKey({ ...facts, domesticUSWiresEnabled: true })).toBe(on);
  expect(getTransactionDisplayTypeKey(facts)).toBe(off);
});

test('rewards are named by their metadata', () => {
  const reward = (metadata: { __typename: string } | null) =>
    getTransactionDisplayTypeKey({
      metadata,
      displayDirection: Inbound,
      transactionLabelType: TransactionLabel.Rewards,
    });
  expect([reward({ __typename: 'APYRewardMetadataV2' }), reward(null)]).toEqual([
    'APY_INTEREST',
    'REWARD_GENERIC',
  ]);
});

test('a check that needs an action shows that, whatever its status at the bank', () => {
  const metadata = { __typename: 'CheckDepositMetadata', checkStatus: 'PROCESSING' } as const;
  expect(getResolvedCheckDepositStatus({ ...metadata, requiresAction: true })).toBe(
    'REQUIRES_USER_ACTION',
  );
  expect(getResolvedCheckDepositStatus(metadata)).toBe('PROCESSING');
});

test.each([
  ['2024-05-01T23:30:00-05:00', '2024-05-02'],
  ['2024-02-30', '2024-02-30'],
  ['yesterday or so', 'yesterday '],
  [new Date(Number.NaN), 'Invalid Date'],
])('%s belongs to the day %s', (value, day) => {
  expect(toUTCDateKey(value)).toBe(day);
});

test('the last day of a year is yesterday on the first of the next', () => {
  jest.useFakeTimers({ now: new Date('2027-01-01T00:10:00Z') });
  expect([isYesterday('2026-12-31T23:59:00Z'), isYesterday('2026-12-30')]).toEqual([true, false]);
  jest.useRealTimers();
});

test.each([
  ['4511', 'airplane'],
  ['4600', 'delivery'],
  ['0000', 'credit-card'],
  [undefined, 'credit-card'],
])('a purchase with the merchant code %s shows "%s"', (code, icon) => {
  expect(getTransactionIcon(TransactionCategory.CardPurchase, code)).toBe(icon);
});

test('transfers show the counterparty, unless the money stays in the business', () => {
  const display = {
    title: 'Rent',
    counterpartyName: ' Dana Whitfield ',
    category: TransactionCategory.Transfer,
    direction: Outbound,
  } as Transaction['display'];
  const internal = { __typename: 'TransferMetadata', transferMethod: TransferMethod.Internal };
  expect(getTransactionAvatarVariant(display, null)).toMatchObject({ name: 'Dana Whitfield' });
  expect(getTransactionAvatarVariant(display, internal)).toEqual({ icon: 'arrows-in-horizontal' });
});

test('an account is found by the last part of its global id only', () => {
  const accounts = [{ id: '7' }, { id: '8' }];
  expect(findBankAccount(accounts, 'gid://vendrix/BankAccount/8')).toBe(accounts[1]);
  expect(findBankAccount(accounts, '8')).toBeUndefined();
});

test('transactions are grouped by day, newest first, and keep their order within it', () => {
  const on = (id: string, date: string) => ({ id, date }) as Transaction;
  const items = groupTransactionsIntoListItems([
    on('a', '2026-05-02T10:00:00Z'),
    on('b', '2026-05-01T10:00:00Z'),
    on('c', '2026-05-02T01:00:00Z'),
  ]);
  const rows = items.map((item) => (item.type === 'header' ? toUTCDateKey(item.date) : item.id));
  expect(rows).toEqual(['2026-05-02', 'a', 'c', '2026-05-01', 'b']);
});

test('the top date is that of the first transaction below the header', () => {
  const rows = ['2026-05-03', '2026-05-02', '2026-05-01'].map((date) =>
    toListItem({ id: date, date } as Transaction),
  );
  const topDay = (scrolled: number) =>
    topDateKey(
      rows,
      {
        getScrollOffset: () => scrolled,
        getFirstItemOffset: () => 100,
        getFirstVisibleIndex: () => 0,
        getLayout: (index) => ({ x: 0, y: 60 * index, height: 60 }),
      },
      100,
    );
  expect([0, 1, 60, 61].map(topDay)).toEqual([undefined, '2026-05-02', '2026-05-02', '2026-05-01']);
});

test('an invalid date is shown unchanged', () => {
  const i18n = new I18n([], { locale: 'en', currency: 'USD' });
  expect(formatShortDate(i18n, '2024-05-02T23:30:00Z')).toBe('May 2');
  expect(formatShortDate(i18n, 'soon')).toBe('soon');
  expect(
    groupTransactionsIntoListItems([{ id: '1', date: 'not yet known' } as Transaction])[0],
  ).toMatchObject({
    type: 'header',
    rawDate: 'not yet known',
  });
});
