/*
 * Fills ledgers with made-up entries dated back from the present moment. A `Line` says when, where
 * and how much, a `Kind` says what sort of entry it is, and the `write` helpers join them and let
 * `at` work out the date. The coffee books combine a loop of repeating business with a list of
 * single events. Amounts come from fixed numbers and the day's distance, not from chance, so they
 * are the same on each run while the dates move along.
 */
import type { Ledger, NewEntry } from './ledger';

/** Days ago, hour of that day in UTC, account, cents, title. */
type Line = [days: number, hour: number, accountId: string, cents: number, title: string];
/**
 * The part of an entry that many lines can share; the left-out fields come from the `Line`.
 */
type Kind = Omit<NewEntry, 'date' | 'accountId' | 'cents' | 'title'>;

/**
 * `more` is spread last, so a line can set a status such as PENDING or VOID on top of the usual
 * purchase.
 */
const purchase = (merchantCategoryCode: string, more: Partial<Kind> = {}): Kind => ({
  label: 'CARD_PURCHASE',
  direction: 'OUTBOUND',
  category: 'CARD_PURCHASE',
  merchantCategoryCode,
  metadata: {
    __typename: 'CardTransactionMetadata',
    disputable: true,
    disputableStatus: 'disputable',
  },
  ...more,
});
/**
 * Links are given just as relation names; they don't say which entry is at the other end.
 */
const transfer = (transferMethod: string, relations: string[] = []) => ({
  __typename: 'TransferMetadata',
  transferMethod,
  linkedTransactions: relations.map((relation) => ({ relation })),
});
/**
 * Any method other than ACH is filed as a wire. `more` replaces whole fields, so a caller who
 * wants links has to pass complete metadata, as the wire fee above all does.
 */
const payTo = (counterparty: string, method = 'ACH', more: Partial<Kind> = {}): Kind => ({
  label: 'OUTBOUND_TRANSFER',
  direction: 'OUTBOUND',
  category: method === 'ACH' ? 'TRANSFER' : 'WIRE_TRANSFER',
  counterparty,
  metadata: transfer(method),
  ...more,
});
/**
 * One shared constant, so the sample payouts all carry the same deposit id.
 */
const payout: Kind = {
  label: 'PAYOUT',
  direction: 'INBOUND',
  category: 'VENDRIX_DEPOSIT',
  metadata: { __typename: 'DepositMetadataV2', depositGid: 'gid://vendrix/Deposit/1' },
};
/**
 * Used for both sides of a move; the sign of the amount tells them apart. Sales tax replaces the
 * category.
 */
const internal: Kind = {
  label: 'INTERNAL_TRANSFER',
  direction: 'INTERNAL',
  category: 'AUTO_TRANSFER',
  metadata: transfer('INTERNAL'),
};
/**
 * `null` metadata is a case of its own, used by the welcome reward.
 */
const reward = (metadata: object | null, category = 'REWARD'): Kind => ({
  label: 'REWARDS',
  direction: 'INBOUND',
  category,
  metadata,
});
/**
 * `checkStatus` is separate from the status of the entry, so a line for an unfinished or failed
 * check sets both.
 */
const check = (checkStatus: string, requiresAction = false, more: Partial<Kind> = {}): Kind => ({
  label: 'ADDED_FUNDS',
  direction: 'INBOUND',
  category: 'CHECK_DEPOSIT',
  metadata: { __typename: 'CheckDepositMetadata', checkStatus, requiresAction },
  ...more,
});

/** Once in these books; what a month of a coffee roastery brings beside its regular business. */
const singleLines: [Line, Kind][] = [
  [
    [0, 9, '1', -1_842_50, 'Sucafina North America'],
    payTo('Sucafina North America', 'ACH', { status: 'PENDING' }),
  ],
  [[0, 8, '1', -64_18, 'Uline'], purchase('5085', { status: 'PENDING' })],
  [[0, 7, '1', -23_40, 'City Parking Portland'], purchase('7523')],
  [
    [1, 19, '1', 1_250_00, 'Check from Pier 9 Catering'],
    check('PROCESSING', false, { status: 'PENDING' }),
  ],
  [[1, 16, '1', -412_00, 'Delta Air Lines'], purchase('3058')],
  [
    [1, 14, '1', 3_200_00, 'Blue Harbor Goods'],
    { ...payTo('Blue Harbor Goods'), label: 'INBOUND_TRANSFER', direction: 'INBOUND' },
  ],
  [
    [1, 9, '1', -200_00, 'ATM withdrawal, Congress St'],
    {
      label: 'ATM_WITHDRAWAL',
      direction: 'OUTBOUND',
      category: 'ATM_WITHDRAWAL',
      metadata: { __typename: 'CardTransactionMetadata', disputable: false },
    },
  ],
  [[2, 15, '1', 980_00, 'Check from Eastern Market'], check('FAILED', true, { status: 'FAILED' })],
  [[2, 13, '1', -5_400_00, 'Probat Inc.'], payTo('Probat Inc.', 'US_DOMESTIC_WIRE')],
  [
    [2, 13, '1', -15_00, 'Wire fee'],
    payTo('', 'US_DOMESTIC_WIRE', { metadata: transfer('US_DOMESTIC_WIRE', ['WIRE_TRANSFER']) }),
  ],
  [
    [3, 10, '1', 15_00, 'Wire fee refund'],
    {
      ...payTo('', 'US_DOMESTIC_WIRE'),
      direction: 'INBOUND',
      metadata: transfer('US_DOMESTIC_WIRE', ['WIRE_TRANSFER', 'WIRE_TRANSFER_FEE']),
    },
  ],
  [
    [4, 12, '1', 41_27, 'Cash back on shipping'],
    reward({ __typename: 'RewardMetadataV2', itemBreakdown: [] }),
  ],
  [[5, 17, '1', -89_00, 'Figma'], purchase('7372')],
  [[5, 11, '1', 120_00, 'Welcome reward'], reward(null)],
  [
    [6, 8, '1', 18_40, 'Refund from Uline'],
    {
      label: null,
      direction: 'INBOUND',
      category: 'REFUND',
      metadata: { __typename: 'UnselectedMetadata' },
    },
  ],
  [
    [7, 9, '1', -310_00, 'Card payment returned'],
    {
      label: 'REVERSAL',
      direction: 'OUTBOUND',
      category: 'REVERSAL',
      metadata: {
        __typename: 'DebitReversalMetadata',
        linkedTransactions: [{ relation: 'REVERSES' }],
      },
    },
  ],
  [
    [8, 15, '1', -750_00, 'Transfer returned by First Coast Bank'],
    {
      label: 'RETURNED_TRANSFER',
      direction: 'OUTBOUND',
      category: 'RETURNED_TRANSFER',
      metadata: transfer('ACH', ['REVERSED_BY']),
    },
  ],
  [
    [9, 6, '1', -1_120_00, 'Casco Bay Insurance'],
    {
      label: 'SCHEDULED_PAYMENT',
      direction: 'OUTBOUND',
      category: 'SCHEDULED_PAYMENT',
      metadata: null,
    },
  ],
  [[10, 18, '1', 600_00, 'Check from Munjoy Hill School'], check('SUCCEEDED')],
  [
    [12, 12, '4', -90_00, 'Old account, monthly fee'],
    { label: null, direction: 'OUTBOUND', category: 'ADJUSTMENT', metadata: null },
  ],
  [[12, 12, '1', -50_00, 'Cancelled order'], purchase('5411', { status: 'VOID' })],
];

/**
 * Name, merchant category code and the usual price in cents, which the daily loop then varies.
 */
const suppliers: [string, string, number][] = [
  ['Allied Packaging', '5111', 284_60],
  ['Maine Water', '4900', 96_14],
  ['Shell', '5541', 58_20],
  ['Whole Grain Bakery', '5462', 143_75],
  ['Google Ads', '7311', 210_00],
  ['Verizon Business', '4814', 129_99],
];

/** Always the same, yet different from day to day. */
const vary = (seed: number) => ((seed * 7919) % 97) / 97;

/**
 * Turns a distance in days into a date. For today, `hour` is no clock time but sets the order:
 * hour 9 is 20 minutes ago and hour 7 is 60. It must stay below 10 there, or the entry wouldn't
 * lie in the past.
 */
function at(days: number, hour: number): Date {
  const date = new Date();
  // Today's lines have happened already, whatever the time is.
  if (days === 0) return new Date(date.getTime() - (10 - hour) * 20 * 60 * 1000);
  // `setUTCDate` accepts zero and negative days and moves into the month before, so going back 70
  // days needs no special case.
  date.setUTCDate(date.getUTCDate() - days);
  date.setUTCHours(hour, 12, 0, 0);
  return date;
}

/** Seventy days of the coffee roastery's books. */
export function fillWithCoffee(ledger: Ledger) {
  const write = ([days, hour, accountId, cents, title]: Line, kind: Kind) =>
    ledger.record({ ...kind, accountId, cents, title, date: at(days, hour) });

  // `day` counts days back, so the loop runs from the oldest to yesterday. Entries aren't recorded
  // strictly by time: within a day, hour 11 comes before hour 6, and the single lines follow at
  // the end.
  for (let day = 70; day >= 1; day--) {
    // Gives 620.00 up to just under 1,160.00. For day 3, `vary` is 89 / 97, about 0.918, which
    // makes 1,115.46.
    const sold = Math.round((620 + 540 * vary(day)) * 100);
    write([day, 5, '1', sold, 'Payout from Harbor Coffee'], payout);
    // Suppliers take turns by day. The remainder stays within the list, so the fallback is there
    // for the type alone.
    const [name, code, price] = suppliers[day % suppliers.length] ?? ['', '', 0];
    // The price moves between 80 % and just under 120 %. Day 3 picks 143.75, and `vary(6)` is 81 /
    // 97, so 163.02 is paid. The shift by 3 keeps purchases from rising and falling in step with
    // sales.
    write([day, 11, '1', -Math.round(price * (0.8 + 0.4 * vary(day + 3))), name], purchase(code));
    // Once a week, on days 3, 10, 17 and so on, 5.5 % of that day's payout is set aside: 61.35 of
    // 1,115.46 on day 3. The two entries must cancel out, as money only changes accounts.
    if (day % 7 === 3) {
      const tax = Math.round(sold * 0.055);
      write([day, 6, '1', -tax, 'To Sales tax'], { ...internal, category: 'SALES_TAX_TRANSFER' });
      write([day, 6, '3', tax, 'From Main'], { ...internal, category: 'SALES_TAX_TRANSFER' });
    }
    // Every two weeks, on days 5, 19, 33, 47 and 61.
    if (day % 14 === 5) {
      write([day, 7, '1', -4_800_00, 'To Payroll'], internal);
      write([day, 7, '2', 4_800_00, 'From Main'], internal);
      // `day - 1` is one day later, since days count backwards: the money reaches the payroll
      // account before wages leave it. Each round leaves 287.64 there.
      write([day - 1, 8, '2', -4_512_36, 'Gusto Payroll'], payTo('Gusto Payroll'));
    }
    // Falls on days 62, 32 and 2.
    if (day % 30 === 2) {
      const interest = { apyRate: '0.0345', validFrom: at(30, 0), validUntil: at(1, 0) };
      write(
        [day, 4, '1', 212_58, 'Interest'],
        reward({ __typename: 'APYRewardMetadataV2', apyRates: [interest] }, 'APY_INTEREST'),
      );
      // The title and the counterparty differ here, so code can't rely on them being the same.
      write([day, 9, '1', -3_950_00, 'Commercial Street Rentals'], payTo('Dana Whitfield'));
    }
  }
  // These include today's entries, which the loop leaves out because it ends at day 1.
  for (const [line, kind] of singleLines) write(line, kind);
}

/** A designer's first weeks. */
export function fillWithDesign(ledger: Ledger) {
  const write = (line: Line, kind: Kind) => {
    const [days, hour, accountId, cents, title] = line;
    ledger.record({ ...kind, accountId, cents, title, date: at(days, hour) });
  };
  // Starts from an outgoing payment and overrides label and direction, which turns it into money
  // received; category and metadata stay as they are.
  write([1, 10, '21', 2_400_00, 'Northwind Studio'], {
    ...payTo('Northwind Studio'),
    label: 'INBOUND_TRANSFER',
    direction: 'INBOUND',
  });
  write([3, 15, '21', -54_99, 'Adobe'], purchase('7372'));
  write([6, 9, '21', 318_20, 'Payout from Okafor Studio'], payout);
  write([9, 12, '21', -18_75, 'Corner Deli'], purchase('5812'));
}
