import { isWorkday } from '@ledgora/local-service/testing';
import { deviceSimulator } from '@ledgora/platform';
import { TransferDeliveryMethodKind as Kind, PayeeType } from '#core/schema';
import {
  getTransferInput,
  isBeforeAchSameDayCutoff,
  isBeforeWireSameDayCutoff,
  type MoveMoneyAction,
  type MoveMoneySelection,
  type RecipientDeliveryMethodSelection,
  resolveMoveMoneyTiming,
} from '.';

beforeEach(() => deviceSimulator.timeZone.set('America/New_York'));
afterEach(() => deviceSimulator.reset());

test.each([
  ['2026-11-30T00:30:00-05:00', true, true],
  ['2026-11-30T12:59:59-05:00', true, true],
  ['2026-11-30T13:00:00-05:00', false, true],
  ['2026-11-30T16:59:59-05:00', false, true],
  ['2026-11-30T17:00:00-05:00', false, false],
  ['2026-07-01T12:59:59-04:00', true, true], // summer time
  ['2026-11-28T09:00:00-05:00', false, false], // Saturday
  ['2026-11-29T09:00:00-05:00', false, false], // Sunday
  ['2026-11-26T09:00:00-05:00', false, false], // a holiday
  ['2026-07-03T09:00:00-04:00', true, true], // the holiday is on Saturday
  ['2027-07-05T09:00:00-04:00', false, false], // the holiday was on Sunday
  ['2026-12-25T20:00:00-05:00', false, false], // elsewhere it is the 26th
])('at %s money still arrives today by ACH: %s, by wire: %s', (moment, byAch, byWire) => {
  const now = new Date(moment);
  expect([isBeforeAchSameDayCutoff(now), isBeforeWireSameDayCutoff(now)]).toEqual([byAch, byWire]);
});

test.each([
  ['2026-12-01T02:59:59-05:00', false],
  ['2026-12-01T03:00:00-05:00', true],
])('in Los Angeles, money that is sent at %s arrives today: %s', (moment, isToday) => {
  deviceSimulator.timeZone.set('America/Los_Angeles');
  const now = new Date(moment);
  expect([isBeforeAchSameDayCutoff(now), isBeforeWireSameDayCutoff(now)]).toEqual([
    isToday,
    isToday,
  ]);
});

test.each([
  ['Martin Luther King Jr. Day', 1, 15, 'Mon'],
  ['Washington’s Birthday', 2, 15, 'Mon'],
  ['Memorial Day', 5, 25, 'Mon'],
  ['Labor Day', 9, 1, 'Mon'],
  ['Columbus Day', 10, 8, 'Mon'],
  ['Thanksgiving', 11, 22, 'Thu'],
])('no money moves on %s: from %i/%i on, the first %s', (_name, month, earliest, weekday) => {
  for (const year of [2026, 2027, 2028]) {
    const noon = new Date(Date.UTC(year, month - 1, earliest, 17));
    while (!noon.toUTCString().startsWith(weekday)) noon.setUTCDate(noon.getUTCDate() + 1);
    expect([noon, isBeforeWireSameDayCutoff(noon)]).toEqual([noon, false]);
  }
});

test('the app and the bank rest on the same days', () => {
  const noon = new Date('2026-01-01T17:00Z');
  for (; noon.getUTCFullYear() < 2029; noon.setUTCDate(noon.getUTCDate() + 1))
    expect([noon, isBeforeWireSameDayCutoff(noon)]).toEqual([noon, isWorkday(noon)]);
});

const own: MoveMoneySelection = { type: 'ledgoraBankAccount', accountId: '1' };
const otherOwn: MoveMoneySelection = { type: 'ledgoraBankAccount', accountId: '2' };
const elsewhere: MoveMoneySelection = { type: 'externalAccount', accountId: '8' };
const recipient: RecipientDeliveryMethodSelection = {
  type: 'recipientDeliveryMethod',
  recipientId: '5',
  deliveryMethodId: '6',
  deliveryMethodKind: Kind.UsAch,
};
const input = (
  action: MoveMoneyAction,
  sourceSelection?: MoveMoneySelection,
  destinationSelection?: MoveMoneySelection,
  form: { currentAmount?: string; decimalSeparator?: string; description?: string } = {},
) =>
  getTransferInput({
    action,
    sourceSelection,
    destinationSelection,
    currentAmount: '12',
    decimalSeparator: '.',
    ...form,
  });

const outbound = { type: 'outboundTransfer', sourceAccountId: '1' };
test.each([
  [
    'to a recipient',
    input('send', own, recipient),
    {
      ...outbound,
      destinationAccountId: '6',
      destinationType: PayeeType.TransferDeliveryMethod,
    },
  ],
  [
    'to another bank',
    input('transfer', own, elsewhere),
    { ...outbound, destinationAccountId: '8', destinationType: PayeeType.ExternalAccount },
  ],
  [
    'between own accounts',
    input('transfer', own, otherOwn, { description: 'Rent' }),
    { type: 'intraLedgoraTransfer', sourceAccountId: '1', destinationAccountId: '2' },
  ],
  [
    'from another bank',
    input('transfer', elsewhere, own, { description: ' Rent ' }),
    {
      type: 'inboundTransfer',
      sourceAccountId: '8',
      destinationAccountId: '1',
      description: 'Rent',
    },
  ],
])('money goes %s', (_name, sent, expected) => {
  expect(sent).toEqual({ ...expected, amount: { amount: '12', currencyCode: 'USD' } });
});

test.each([
  ['an own account as recipient', input('send', own, otherOwn)],
  ['no recipient', input('send', own)],
  ['other banks on both sides', input('transfer', elsewhere, elsewhere)],
  ['an own account to add from', input('add', own, otherOwn)],
  ['a recipient to take money from', input('transfer', recipient, own)],
])('nothing can be sent with %s', (_name, sent) => expect(sent).toBeUndefined());

test.each([
  ['12,', ',', '12'],
  ['0,5', ',', '0.5'],
  ['1234.5', '.', '1234.5'],
])('"%s" typed with "%s" is %s', (currentAmount, decimalSeparator, amount) => {
  const sent = input('add', elsewhere, own, { currentAmount, decimalSeparator, description: ' ' });
  expect(sent).toMatchObject({ amount: { amount } });
  expect(sent).not.toHaveProperty('description');
});

const morning = new Date('2026-11-30T09:00:00-05:00');
const evening = new Date('2026-11-30T18:00:00-05:00');
const toOtherBank = input('transfer', own, elsewhere);
test.each([
  ['send', { sendDeliveryMethodKind: Kind.UsAch }, 'ach.arrivalEstimateSameDay'],
  ['send', { sendDeliveryMethodKind: Kind.UsAch, now: evening }, 'ach.arrivalEstimateNextDay'],
  ['send', { sendDeliveryMethodKind: Kind.UsDomesticWire }, 'wire.arrivalEstimateSameDay'],
  [
    'send',
    { sendDeliveryMethodKind: Kind.UsDomesticWire, now: evening },
    'wire.arrivalEstimateNextDay',
  ],
  ['send', {}, 'transferTimeline.outbound'],
  ['transfer', { transferInput: input('transfer', own, otherOwn) }, 'transferTimeline.internal'],
  ['transfer', { transferInput: toOtherBank }, 'transferTimeline.outbound'],
  [
    'transfer',
    { transferInput: toOtherBank, achSameDayOutboundEnabled: true },
    'transferTimeline.outboundSameDay',
  ],
  [
    'transfer',
    { transferInput: toOtherBank, achSameDayOutboundEnabled: true, now: evening },
    'transferTimeline.outboundNextDay',
  ],
  ['transfer', { transferInput: input('transfer', elsewhere, own) }, 'transferTimeline.outbound'],
  ['add', {}, 'transferTimeline.inbound'],
] as const)('%s with %j says %s', (action, movement, ending) => {
  const { reviewTimingKey } = resolveMoveMoneyTiming({ action, now: morning, ...movement });
  expect(reviewTimingKey.endsWith(`.${ending}`)).toBe(true);
});
