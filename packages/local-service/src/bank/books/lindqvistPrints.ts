/*
 * Builds a print shop that shows many states side by side. The tables cardStates and checks hold
 * just what sets each case apart, while sent, draw and the loops in lindqvistPrints fill in ids,
 * dates and the rest. A row's position matters, because ids, last digits and draw dates are
 * computed from the index. The ledger is filled first and given its final balance, then passed to
 * createBusiness together with the cards, draws and linked accounts.
 */
import type { CardDeliveryCarrier } from '../api.generated';
import type { Card, Draw } from '../BankBusiness';
import { Day, daysFromNow, endOfMonth, lastDays } from '../calendar';
import { type Check, Ledger } from '../Ledger';
import { cashWithdrawal, checkDeposit, payout, purchase } from '../sorts';
import { createBusiness, createCard, endWith, mara, shop, writerOf } from './createBusiness';

const MAIN = '7205117';
const on = (daysAgo: number, hour: number) => new Day(daysAgo).at(hour);

const address = {
  address1: '31 Vesper Street',
  address2: 'Unit 2',
  city: 'Portland',
  province: 'ME',
  zip: '04101',
  country: 'US',
};
/**
 * arrivesIn counts days from today and may be negative: 'shipped' with -3 is a card still on its
 * way three days after it was expected. The card is inactive whatever its delivery status.
 */
const sent = (
  status: NonNullable<Card['delivery']>['status'],
  arrivesIn: number,
  carrier?: CardDeliveryCarrier,
): Partial<Card> => ({
  status: 'inactive',
  delivery: { status, expected: daysFromNow(arrivesIn), carrier, address },
});

/**
 * The id follows from the position in cardStates, so index 9 gives 8850199. Positions 0, 1, 4 and
 * 9 are referred to by number in this file; add new states at the end, or those references move to
 * other cards.
 */
const cardId = (index: number) => String(8_850_100 + index * 11);

/** Cards in every state that one can get into. */
const cardStates: Partial<Card>[] = [
  { dailyCents: 150_00 },
  { dailyCashCents: 200_00 },
  { expires: endOfMonth(0) },
  { expires: endOfMonth(2) },
  { kind: 'virtual' },
  { kind: 'virtual', status: 'locked' },
  { status: 'suspended' },
  { status: 'expired', expires: endOfMonth(-2) },
  { status: 'canceled', cancellationReason: 'user_reported_fraud' },
  { status: 'canceled', cancellationReason: 'lost' },
  { status: 'inactive', cancellationReason: 'design_rejected' },
  sent('pending', 9),
  // This card replaces the lost one.
  { ...sent('shipped', 4, 'usps'), replacementForId: cardId(9) },
  sent('shipped', -3, 'fedex'),
  sent('delivered', -2, 'dhl'),
  sent('failure', -6, 'usps'),
  sent('canceled', 5),
  sent('returned', -8, 'royal_mail'),
  { status: 'inactive' },
  { kind: 'virtual', status: 'inactive' },
];

const checks: [daysAgo: number, cents: number, payer: string, facts: Partial<Check>][] = [
  [
    1,
    340_00,
    'Bramhall Gallery',
    { error: { part: 'frontImage', code: 'ACCOUNT_INFO_UNREADABLE' } },
  ],
  [2, 95_00, 'R. Castellanos', { error: { part: 'backImage', code: 'BACK_LOOKS_LIKE_FRONT' } }],
  [
    3,
    180_00,
    'Peaks Island Library',
    { error: { part: 'amount', code: 'CHECK_IMAGE_UNREADABLE' } },
  ],
  [4, 60_00, 'H. Adeyemi', { error: { part: 'backImage', code: 'MISSING_SIGNATURE' } }],
  // Photos that got lost, and that never open.
  [
    6,
    72_00,
    'O. Bergström',
    { error: { part: 'backImage', code: 'CHECK_IMAGE_UNREADABLE' }, backImageId: null },
  ],
  [
    7,
    115_00,
    'Back Bay Bindery',
    { error: { part: 'frontImage', code: 'CHECK_IMAGE_UNREADABLE' }, frontImageId: 'lost' },
  ],
  [5, 220_00, 'West End Frames', { failureReason: 'BAD_PAYEE' }],
  [8, 45_00, 'J. Moreau', { failureReason: 'BAD_ROUTING' }],
  [18, 130_00, 'Bayside Print Fair', { failureReason: 'DUPLICATE' }],
  [26, 75_00, 'L. Varga', { failureReason: 'NOT_ACCEPTED' }],
  [33, 410_00, 'Eastern Cemetery Friends', { failureReason: 'CONTACT_ISSUER' }],
  [41, 88_00, 'K. Oduya', { failureReason: 'ABANDONED' }],
  [47, 150_00, 'Bramhall Gallery', { status: 'CANCELED' }],
  [52, 265_00, 'Peaks Island Library', {}],
];

/**
 * Index 0 is the newest draw, and each step goes back 9 days. Index 3 was requested 27 days ago,
 * funded 26 days ago and repays from 7 days ago, with 180.00 repaid. Index 2 starts repaying in 2
 * days, so repaidCents is still 0 there. facts is spread last and can undo a default: without
 * funded: undefined, index 0 would be funded tomorrow.
 */
const draw = (index: number, facts: Partial<Draw>): Draw => ({
  id: `gid://vendrix/Tranche/${8100 - index}`,
  name: `Draw ${19 - index}`,
  cents: 500_00 + index * 150_00,
  requested: daysFromNow(-9 * index),
  funded: daysFromNow(-9 * index + 1),
  repaysFrom: daysFromNow(20 - 9 * index),
  repaidCents: index > 2 ? index * 60_00 : 0,
  interestCents: index * 4_20,
  ...facts,
});

/** A print shop with its cards, checks, draws and links to other banks in every state there is. */
export function lindqvistPrints() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730010026631', primary: true, openingCents: 0 },
    { id: '7331408', nickname: null, number: null, openingCents: 0 },
  ]);
  const write = writerOf(ledger);
  for (const day of lastDays(90)) {
    if (day.isOn('Mon', 'Thu'))
      write(day.at(5), MAIN, day.about(310_00, 0.4), 'Vendrix Payments', payout);
    if (day.isOn('Wed'))
      write(day.at(13), MAIN, -day.about(96_00), 'Inkwell Direct', purchase(cardId(4), '5943'));
  }
  // Today's two records use up the limits set in cardStates exactly: 150.00 against dailyCents of
  // card 0, then 200.00 against dailyCashCents of card 1. Change amount and limit together.
  write(on(0, 11), MAIN, -150_00, 'Casco Art Supply', purchase(cardId(0), '5943'));
  write(on(0, 9), MAIN, -200_00, 'ATM, Munjoy Hill', cashWithdrawal(cardId(1)));

  checks.forEach(([daysAgo, cents, payer, facts], index) => {
    // An error decides first, then a failureReason; a row with neither counts as PROCESSING.
    const status = facts.error
      ? 'REQUIRES_USER_ACTION'
      : facts.failureReason
        ? 'FAILED'
        : 'PROCESSING';
    // facts comes after status, so a row can bring its own: the one marked CANCELED works out as
    // PROCESSING above and is overridden here. That is why ended below reads check.status; the
    // local status would miss the canceled check.
    const check: Check = { id: String(60 + index), description: payer, status, ...facts };
    ledger.record({
      ...checkDeposit(check),
      accountId: MAIN,
      date: on(daysAgo, 12),
      cents,
      title: payer,
      ended: check.status === 'FAILED' || check.status === 'CANCELED' ? 'FAILED' : undefined,
    });
  });

  endWith(ledger, { [MAIN]: 9_480_15 });

  // slice(-4) keeps last4 at four digits once the sum passes 9999: index 17 gives 10230 and so
  // '0230'.
  const cards = cardStates.map((state, index) =>
    createCard({
      id: cardId(index),
      accountId: MAIN,
      last4: String(3107 + index * 419).slice(-4),
      ...state,
    }),
  );
  // The draws use indexes 0 to 18 once each: Array.from covers 1 to 11 by adding 1, and the five
  // failures start at 14 with funded cleared. Keep these ranges apart, since the index makes the
  // id, from 8100 for 0 down to 8082 for 18. The two cards written out by hand have ids below
  // 8850100, where cardId starts, so they can't clash with the computed ones.
  return createBusiness({
    holder: mara,
    publicUuid: '2b90d6f3-e471-4c0e-9d35-af8816c7520e',
    id: '5104',
    name: 'Lindqvist Prints',
    storeId: 104,
    connections: shop('Lindqvist Prints', 'lindqvist-prints'),
    address,
    shippingAddress: address,
    ledger,
    cards: [
      createCard({
        id: '8850040',
        accountId: MAIN,
        last4: '5530',
        createdAt: daysFromNow(-4),
        replacementForId: '8850029',
      }),
      createCard({
        id: '8850029',
        accountId: MAIN,
        last4: '2981',
        status: 'canceled',
        cancellationReason: 'user_reported_fraud',
      }),
      ...cards,
    ],
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    externalAccounts: (
      [
        'initial',
        'active',
        'removed',
        'authorization_revoked',
        'reauthorization_needed',
        'errored',
      ] as const
    ).map((status, index) => ({
      id: String(9601 + index),
      institution: ['First Coast Bank', 'Casco Savings', 'Maritime Credit Union'][index % 3] ?? '',
      lastDigits: String(4410 + index * 137),
      status,
    })),
    limits: [
      { type: 'outgoing', period: 'DAY', cents: 2_000_00, count: null },
      { type: 'incoming', period: 'MONTH', cents: null, count: 0 },
    ],
    credit: {
      id: 'gid://vendrix/ToravelAccount/704',
      status: 'active',
      limitCents: 30_000_00,
      price: { rate: '0.0160', monthlyRate: '0.0160', remittanceRate: '0.15' },
      identityChecks: [{ status: 'passed' }],
      acceptedAt: daysFromNow(-150),
      draws: [
        draw(0, { funded: undefined }),
        ...Array.from({ length: 11 }, (_, index) => draw(index + 1, {})),
        draw(12, { isCardSpend: true }),
        draw(13, { repaid: daysFromNow(-20) }),
        ...(
          [
            'REJECTED_BY_PARTNER',
            'REJECTED_BY_WEBBANK',
            'ACCOUNT_CLOSED',
            'INVALID_ACCOUNT',
            'OTHER',
          ] as const
        ).map((failure, index) => draw(14 + index, { failure, funded: undefined })),
      ],
    },
    deactivatedFrom: daysFromNow(20),
    needsInformation: true,
  });
}
