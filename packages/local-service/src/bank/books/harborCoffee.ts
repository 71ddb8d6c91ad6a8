import { Day, daysFromNow, lastDays } from '../calendar';
import { type Account, type Check, Ledger, link } from '../Ledger';
import {
  adjustment,
  betweenAccounts,
  cardRefund,
  cashDeposit,
  cashWithdrawal,
  checkDeposit,
  checkReversal,
  fetchedFrom,
  payout,
  purchase,
  receivedFrom,
  reimbursement,
  returnedBy,
  reward,
  scheduledPayment,
  sentTo,
  wiredTo,
  wireFee,
} from '../sorts';
import { createBusiness, createCard, endWith, mara, writerOf } from './createBusiness';

const MAIN = '7242025';
const PAYROLL = '7242039';
const SALES_TAX = '7242046';
const EQUIPMENT = '7301188';
const OLD_MAIN = '6118402';

const accounts: Omit<Account, 'openingCents'>[] = [
  { id: MAIN, nickname: null, number: '730011484821', primary: true },
  { id: PAYROLL, nickname: 'Payroll', number: '730011490917' },
  { id: SALES_TAX, nickname: 'Sales tax', number: '730011493306', salesTax: true },
  { id: EQUIPMENT, nickname: 'Equipment', number: null },
  { id: OLD_MAIN, nickname: 'Everyday', number: '730000127740', successorId: MAIN },
];

const MARAS_CARD = '8841207';
const ONLINE_CARD = '8841936';

/** A café on the waterfront: six people, a market stall on Saturdays, some catering. */
export function harborCoffee() {
  const ledger = new Ledger(accounts.map((account) => ({ ...account, openingCents: 0 })));
  const write = writerOf(ledger);
  const inStore = (code: string) => purchase(MARAS_CARD, code);
  const online = (code: string) => purchase(ONLINE_CARD, code);
  const move = (date: Date, from: string, to: string, cents: number, automatic = true) => {
    const sort = betweenAccounts(
      to === SALES_TAX ? 'SALES_TAX_TRANSFER' : automatic ? 'AUTO_TRANSFER' : 'TRANSFER',
    );
    const nameOf = (id: string) => ledger.account(id)?.nickname ?? 'Main';
    const sent = write(date, from, -cents, `To ${nameOf(to)}`, sort);
    const arrived = write(date, to, cents, `From ${nameOf(from)}`, sort);
    link(sent, 'INTERNAL_TRANSFER', arrived, 'INTERNAL_TRANSFER');
  };

  let untaxed = 0;
  let taxes = 0;
  for (const day of lastDays(120)) {
    // What the weekend brought comes on Monday.
    if (!day.isOn('Sat', 'Sun')) {
      const sold = day.about(day.isOn('Mon') ? 3_890_00 : 1_240_00);
      write(day.at(5), MAIN, sold, 'Vendrix Payments', payout);
      untaxed += sold;
    }

    if (day.isOn('Tue', 'Fri'))
      write(day.at(10), MAIN, -day.about(186_00), 'Casco Dairy', inStore('5451'));
    if (day.isOn('Mon', 'Wed', 'Thu', 'Sat'))
      write(day.at(9), MAIN, -day.about(128_00), 'Rising Tide Bakery', inStore('5462'));
    if (day.isOn('Thu'))
      write(day.at(14), MAIN, -day.about(212_00), 'Dirigo Paper Co.', inStore('5111'));
    if (day.isOn('Sat'))
      write(day.at(12), MAIN, -day.about(61_00), 'Deering Farmers Market', inStore('5411'));
    if (day.isOn('Sun'))
      write(day.at(16), MAIN, -day.about(48_00, 0.4), 'Back Cove Hardware', inStore('5251'));
    if (day.isOn('Wed'))
      write(day.at(15), MAIN, -day.about(52_00), 'Pine Tree Fuel', inStore('5541'));
    if (day.isOn('Wed'))
      write(
        day.at(11),
        MAIN,
        -day.about(1_120_00, 0.08),
        'Andina Green Coffee',
        sentTo('Andina Green Coffee'),
      );

    if (day.isOn('Fri')) {
      const tax = Math.round(untaxed * 0.074);
      move(day.at(6), MAIN, SALES_TAX, tax);
      untaxed = 0;
      taxes += tax;
    }
    if (day.isOn('Thu') && day.isInEvenWeek) {
      const wages = day.about(5_960_00, 0.04);
      move(day.at(7), MAIN, PAYROLL, wages);
      write(day.at(8), PAYROLL, -wages, 'Tidewater Payroll', scheduledPayment('Tidewater Payroll'));
    }

    if (day.date === 1) {
      write(
        day.at(4),
        MAIN,
        day.about(61_00, 0.1),
        'Interest',
        reward({
          kind: 'interest',
          rates: [
            {
              rate: '0.0345',
              from: new Day(day.ago + 30).at(0),
              until: new Day(day.ago + 1).at(0),
            },
          ],
        }),
      );
      write(
        day.at(9),
        MAIN,
        -3_850_00,
        'Dana Whitfield',
        sentTo('Dana Whitfield', { description: 'Rent' }),
      );
    }
    if (day.date === 3) {
      const [shipping, marketing] = [day.about(18_40), day.about(24_10)];
      write(
        day.at(4),
        MAIN,
        shipping + marketing,
        'Cash back',
        reward({
          kind: 'cashback',
          items: [
            { cents: shipping, category: 'SHIPPING', percentage: '2' },
            { cents: marketing, category: 'MARKETING', percentage: '1', vendor: 'Lumen Ads' },
          ],
        }),
      );
    }
    if (day.date === 5) write(day.at(13), MAIN, -49_00, 'Shiftly', online('7372'));
    if (day.date === 8) write(day.at(13), MAIN, -129_99, 'Northline Business', online('4814'));
    if (day.date === 12)
      write(day.at(13), MAIN, -day.about(240_00, 0.3), 'Lumen Ads', online('7311'));
    if (day.date === 15) {
      write(
        day.at(9),
        SALES_TAX,
        -taxes,
        'Maine Revenue Services',
        scheduledPayment('Maine Revenue Services'),
      );
      taxes = 0;
    }
    if (day.date === 18)
      write(day.at(10), MAIN, -day.about(384_00), 'Casco Power & Water', inStore('4900'));
    if (day.date === 20)
      write(
        day.at(6),
        MAIN,
        -412_00,
        'Granite Mutual Insurance',
        scheduledPayment('Granite Mutual Insurance'),
      );
    if (day.date === 25)
      write(
        day.at(12),
        MAIN,
        -2_800_00,
        'Mara Lindqvist',
        sentTo('Mara Lindqvist', { description: 'Owner’s draw' }),
      );
  }

  const on = (daysAgo: number, hour: number) => new Day(daysAgo).at(hour);
  const check = (id: string, description: string, more: Partial<Check> = {}) =>
    checkDeposit({ id, status: 'PROCESSING', description, ...more });

  // Today and yesterday always have something to show, whatever day of the week it is.
  write(on(0, 21), MAIN, -17_60, 'City of Portland Parking', inStore('7523'));
  write(on(0, 14), MAIN, -64_18, 'Harborside Flowers', inStore('5992'));
  write(
    on(0, 9),
    MAIN,
    -840_00,
    'Northeast Espresso Repair',
    sentTo('Northeast Espresso Repair', { description: 'Grinder, invoice 2207' }),
  );
  write(on(0, 7), MAIN, 1_250_00, 'Pier 9 Catering', check('41', 'Pier 9 Catering'));
  write(
    on(1, 19),
    MAIN,
    2_000_00,
    'First Coast Bank',
    fetchedFrom('First Coast Bank', { externalAccountId: '9104', payeeLastDigits: '6620' }),
  );
  write(on(1, 17), MAIN, 300_00, 'Cash deposit', cashDeposit);
  write(
    on(1, 15),
    MAIN,
    1_640_00,
    'Casco Bay Ferries',
    receivedFrom('Casco Bay Ferries', { description: 'Coffee service' }),
  );
  write(on(1, 12), MAIN, -100_00, 'ATM, Congress Street', cashWithdrawal(MARAS_CARD));
  write(on(2, 18), MAIN, -86_40, 'Atlantic Air', online('4511'));

  const wire = write(
    on(2, 14),
    MAIN,
    -4_300_00,
    'Orion Coffee Machines',
    wiredTo('Orion Coffee Machines', {
      payeeLastDigits: '3071',
      description: 'Deposit, two-group machine',
    }),
  );
  const fee = write(on(2, 14), MAIN, -15_00, 'Wire transfer fee', wireFee('OUTBOUND'));
  const refund = write(on(2, 20), MAIN, 15_00, 'Wire transfer fee refund', wireFee('INBOUND'));
  link(wire, 'WIRE_TRANSFER_FEE', fee, 'WIRE_TRANSFER');
  link(wire, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER');
  link(fee, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER_FEE');

  write(on(4, 11), MAIN, 21_90, 'Dirigo Paper Co.', cardRefund(MARAS_CARD));
  write(on(12, 10), MAIN, 620_00, 'Munjoy Hill School', check('38', 'Munjoy Hill School'));
  const sent = write(
    on(11, 9),
    MAIN,
    -275_00,
    'Eli Novak',
    sentTo('Eli Novak', { payeeLastDigits: '9035' }),
  );
  const returned = write(on(8, 9), MAIN, 275_00, 'Eli Novak', returnedBy('Eli Novak'));
  link(sent, 'REVERSED_BY', returned, 'REVERSES');
  write(on(9, 13), MAIN, 50_00, 'Thanks for telling a friend', reward(null));
  ledger.record({
    ...inStore('5812'),
    accountId: MAIN,
    date: on(5, 12),
    cents: -38_00,
    title: 'The Salt Cellar',
    ended: 'VOID',
  });
  ledger.record({
    ...sentTo('Blue Harbor Goods'),
    accountId: MAIN,
    date: on(13, 16),
    cents: -510_00,
    title: 'Blue Harbor Goods',
    ended: 'FAILED',
  });

  const bad = write(
    on(24, 10),
    MAIN,
    480_00,
    'Eastern Prom Events',
    check('31', 'Eastern Prom Events', { status: 'REVERSED' }),
  );
  const reversal = write(on(19, 6), MAIN, -480_00, 'Eastern Prom Events', checkReversal);
  link(bad, 'REVERSED_BY', reversal, 'REVERSES');

  const dispute = {
    id: '611',
    steps: [
      { status: 'unsubmitted' as const, date: on(38, 9) },
      { status: 'submitted' as const, date: on(38, 10) },
      { status: 'won' as const, date: on(21, 15) },
    ],
  };
  const disputed = write(
    on(40, 3),
    MAIN,
    -219_00,
    'QuickGadgets Online',
    purchase(ONLINE_CARD, '5732', dispute),
  );
  const credited = write(
    on(21, 15),
    MAIN,
    219_00,
    'QuickGadgets Online',
    reimbursement(dispute.id),
  );
  Object.assign(dispute, { reimbursement: credited });
  link(disputed, 'DISPUTE_REIMBURSEMENT', credited, 'DISPUTED_TRANSACTION');

  write(on(96, 12), OLD_MAIN, -118_40, 'Casco Dairy', adjustment({ kind: 'other' }));
  write(on(95, 12), OLD_MAIN, -1_204_75, 'Account moved', adjustment());
  write(on(95, 12), MAIN, 1_204_75, 'Account moved', adjustment());

  endWith(ledger, { [MAIN]: 24_318_62, [PAYROLL]: 1_150_00, [OLD_MAIN]: 0 });

  const address = {
    address1: '214 Commercial Street',
    address2: null,
    city: 'Portland',
    province: 'ME',
    zip: '04101',
    country: 'US',
  };
  return createBusiness({
    holder: mara,
    publicUuid: '6f2d1c94-8b07-4e35-a1d6-3c90be57f412',
    id: '5101',
    name: 'Harbor Coffee',
    storeId: 101,
    connections: [
      { type: 'shop', name: 'Harbor Coffee', domain: 'harbor-coffee.shops.ledgora.localhost' },
    ],
    address,
    shippingAddress: address,
    ledger,
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    cards: [
      createCard({ id: MARAS_CARD, accountId: MAIN, last4: '4417', replacementForId: '8790021' }),
      createCard({ id: ONLINE_CARD, accountId: MAIN, last4: '9026', kind: 'virtual' }),
      createCard({
        id: '8841950',
        accountId: PAYROLL,
        last4: '1180',
        kind: 'virtual',
        status: 'locked',
      }),
      createCard({
        id: '8790021',
        accountId: MAIN,
        last4: '2263',
        status: 'canceled',
        cancellationReason: 'lost',
      }),
    ],
    recipients: [
      {
        id: '9301',
        name: 'Andina Green Coffee',
        nickname: 'Beans',
        type: 'BUSINESS',
        methods: [
          { id: '9401', kind: 'US_ACH', accountNumber: '440917725518', routingNumber: '129000020' },
          {
            id: '9402',
            kind: 'US_DOMESTIC_WIRE',
            accountNumber: '440917725518',
            routingNumber: '129000020',
            address: {
              address1: '88 Marginal Way',
              city: 'Boston',
              province: 'MA',
              zip: '02128',
              country: 'US',
            },
          },
        ],
        lastUsedMethodId: '9401',
      },
      {
        id: '9302',
        name: 'Dana Whitfield',
        nickname: 'Rent',
        type: 'INDIVIDUAL',
        methods: [
          { id: '9403', kind: 'US_ACH', accountNumber: '20081146', routingNumber: '129000020' },
        ],
        lastUsedMethodId: '9403',
      },
      {
        id: '9303',
        name: 'Orion Coffee Machines',
        nickname: null,
        type: 'BUSINESS',
        methods: [
          {
            id: '9404',
            kind: 'US_DOMESTIC_WIRE',
            accountNumber: '7710043071',
            routingNumber: '129000020',
            address: {
              address1: '1450 Fulton Street',
              address2: 'Suite 3',
              city: 'Seattle',
              province: 'WA',
              zip: '98109',
              country: 'US',
            },
          },
        ],
      },
      {
        id: '9304',
        name: 'Finca La Esperanza',
        nickname: null,
        type: 'BUSINESS',
        methods: [
          {
            id: '9405',
            kind: 'INTERNATIONAL_WIRE',
            accountNumber: '05104401882',
            routingNumber: '129000020',
          },
        ],
      },
      { id: '9305', name: 'Eli Novak', nickname: null, type: 'INDIVIDUAL', methods: [] },
    ],
    externalAccounts: [
      { id: '9104', institution: 'First Coast Bank', lastDigits: '6620', status: 'active' },
      {
        id: '9105',
        institution: 'Casco Savings',
        lastDigits: '0384',
        status: 'reauthorization_needed',
      },
      { id: '9106', institution: 'Maritime Credit Union', lastDigits: '7719', status: 'removed' },
    ],
    limits: [
      { type: 'outgoing', period: 'DAY', cents: 25_000_00, count: null },
      { type: 'outgoing', period: 'MONTH', cents: 150_000_00, count: null },
      { type: 'incoming', period: 'DAY', cents: 5_000_00, count: 5 },
      { type: 'incoming', period: 'WEEK', cents: 15_000_00, count: null },
      { type: 'check_deposit', period: 'DAY', cents: 5_000_00, count: null },
      { type: 'check_deposit', period: 'MONTH', cents: 20_000_00, count: null },
      { type: 'cash_voucher', period: 'DAY', cents: 500_00, count: 3 },
    ],
    credit: {
      id: 'gid://vendrix/ToravelAccount/701',
      status: 'active',
      limitCents: 40_000_00,
      monthlyRate: '0.0125',
      remittanceRate: '0.12',
      acceptedAt: daysFromNow(-140),
      draws: [
        {
          id: 'gid://vendrix/Tranche/7912',
          name: 'Second grinder',
          cents: 6_000_00,
          requested: daysFromNow(-64),
          funded: daysFromNow(-63),
          repaysFrom: daysFromNow(-34),
          repaidCents: 2_140_00,
          interestCents: 118_40,
        },
        {
          id: 'gid://vendrix/Tranche/7948',
          name: 'Holiday stock',
          cents: 3_500_00,
          requested: daysFromNow(-12),
          funded: daysFromNow(-11),
          repaysFrom: daysFromNow(18),
          repaidCents: 0,
          interestCents: 17_50,
        },
      ],
    },
  });
}
