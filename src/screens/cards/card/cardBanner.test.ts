import {
  CardCancellationReason,
  CardDeliveryStatus,
  CardKind,
  CardStatus,
  CurrencyCode,
} from '#core/schema';
import { bannerFor, type CardOnScreen } from './cardBanner';
import { daysUntilCardExpires, formatExpiryDate } from './cardExpiry';

const money = (amount: string) => ({ amount, currencyCode: CurrencyCode.Usd });
const spent = { dailySpendingLimit: money('500.00'), remainingDailySpending: money('0.00') };
const drawn = {
  dailyAtmWithdrawalLimit: money('200.00'),
  remainingDailyAtmWithdrawal: money('-5.00'),
};
const replacedBy = (delivery: CardDeliveryStatus, status: CardStatus = CardStatus.Inactive) => ({
  replacedBy: {
    id: '8',
    status,
    deliveryDetails: { status: delivery },
  } as CardOnScreen['replacedBy'],
});
const fraud = {
  status: CardStatus.Canceled,
  cancellationReason: CardCancellationReason.UserReportedFraud,
};

test.each<[string, Partial<CardOnScreen>, ReturnType<typeof bannerFor>]>([
  ['an active card', {}, null],
  ['a limit with some left', { ...spent, remainingDailySpending: money('0.01') }, null],
  ['no limit', { remainingDailySpending: money('0.00') }, null],
  ['both limits used up', { ...spent, ...drawn }, 'spendingLimitReached'],
  [
    'a used-up limit on a locked card',
    { ...drawn, status: CardStatus.Locked },
    'atmWithdrawalLimitReached',
  ],
  [
    'an expired card whose replacement is on its way',
    { status: CardStatus.Expired, ...replacedBy(CardDeliveryStatus.Shipped) },
    'replacement',
  ],
  [
    'an expired card whose replacement came back',
    { status: CardStatus.Expired, ...replacedBy(CardDeliveryStatus.Returned) },
    'expired',
  ],
  [
    'an expired card whose replacement is used already',
    { status: CardStatus.Expired, ...replacedBy(CardDeliveryStatus.Delivered, CardStatus.Active) },
    null,
  ],
  [
    'a locked card without cash withdrawals',
    {
      dailyAtmWithdrawalLimit: money('0.00'),
      remainingDailyAtmWithdrawal: money('0.00'),
      status: CardStatus.Locked,
    },
    'locked',
  ],
  ['a card canceled because of fraud', fraud, 'fraudCanceled'],
  ['a canceled card that has been replaced', { ...fraud, wasReplaced: true }, null],
  [
    'a locked card that expires soon',
    { status: CardStatus.Locked, expiresSoon: true },
    'expiringSoon',
  ],
  ['a locked card', { status: CardStatus.Locked }, 'locked'],
])('%s', (_what, facts, banner) => {
  const card = { id: '7', kind: CardKind.Physical, status: CardStatus.Active, ...facts };
  expect(bannerFor(card as CardOnScreen)).toBe(banner);
});

const i18n = {
  formatDate: (date: Date | number, options?: Intl.DateTimeFormatOptions) =>
    new Date(date).toLocaleDateString('en', options),
};

test.each([
  [2027, 5, '2027-04-16T12:00:00Z', 46, 'May 2027'],
  [2027, 5, '2027-04-17T12:00:00Z', 45, 'May 2027'],
  [2026, 12, '2026-12-31T23:59:58Z', 1, 'December 2026'],
  [2026, 12, '2027-01-02T00:00:00Z', -1, 'December 2026'],
  [null, 12, '2026-12-01T00:00:00Z', undefined, ''],
])('a card that expires in %s-%s: at %s it has %s days left', (year, month, now, days, text) => {
  jest.useFakeTimers({ now: new Date(now) });
  expect(daysUntilCardExpires(month, year)).toBe(days);
  expect(formatExpiryDate(month, year, i18n)).toBe(text);
});
afterEach(() => jest.useRealTimers());
