import type { CardDisputeStatus } from '../api.generated';
import type { Card } from '../BankBusiness';
import { Day, daysFromNow, lastDays } from '../calendar';
import { type Details, type Dispute, Ledger, link, type Sort } from '../Ledger';
import { transferFees } from '../money';
import {
  betweenAccounts,
  cardRefund,
  cashWithdrawal,
  creditDraw,
  payout,
  payoutTransfer,
  platformCredit,
  purchase,
  receivedFrom,
  reimbursement,
  returnedBy,
  reward,
  sentTo,
  wiredFrom,
  wiredTo,
  wireFee,
} from '../sorts';
import { createBusiness, createCard, endWith, shop, writerOf } from './createBusiness';
import { nina } from './rareCases';

const MAIN = '7401019';
const SAVINGS = '7401026';
const VIRTUAL_CARD = '8861001';
const PHYSICAL_CARD = '8861012';
const COLLEAGUES_CARD = '8861023';

const on = (daysAgo: number, hour: number) => new Day(daysAgo).at(hour);

interface Reported {
  daysAgo: number;
  cents: number;
  shop: string;
  /** Its steps, one a day. */
  steps: CardDisputeStatus[];
  /** The card that took the lost one's place on the day of the report. */
  replacement?: Partial<Card>;
  isReimbursed?: boolean;
}

const address = {
  address1: '88 Spring Street',
  address2: 'Floor 2',
  city: 'Newport',
  province: 'RI',
  zip: '02840',
  country: 'US',
};
const sent = (status: 'pending' | 'shipped', arrivesIn: number): Partial<Card> => ({
  status: 'inactive',
  delivery: { status, expected: daysFromNow(arrivesIn), carrier: 'usps', address },
});

const reported: Reported[] = [
  {
    daysAgo: 3,
    cents: 64_00,
    shop: 'Neon Outlet',
    steps: ['unsubmitted'],
    replacement: { kind: 'virtual' },
  },
  {
    daysAgo: 4,
    cents: 149_00,
    shop: 'TicketZone',
    steps: ['unsubmitted', 'submitted'],
    replacement: { kind: 'virtual' },
  },
  {
    daysAgo: 5,
    cents: 35_50,
    shop: 'GearBarn',
    steps: ['unsubmitted', 'submitted'],
    replacement: sent('pending', 6),
  },
  {
    daysAgo: 6,
    cents: 212_00,
    shop: 'Phonehaus',
    steps: ['unsubmitted', 'submitted'],
    replacement: sent('shipped', 2),
  },
  {
    daysAgo: 19,
    cents: 88_00,
    shop: 'Stageworks',
    steps: ['unsubmitted', 'submitted'],
    replacement: { kind: 'virtual' },
  },
  { daysAgo: 24, cents: 41_00, shop: 'Sound Depot', steps: ['unsubmitted', 'submitted'] },
  {
    daysAgo: 33,
    cents: 89_00,
    shop: 'Paper Planet',
    steps: ['unsubmitted', 'submitted', 'won'],
    isReimbursed: true,
  },
  { daysAgo: 41, cents: 17_00, shop: 'Stampworks', steps: ['unsubmitted', 'submitted', 'won'] },
  { daysAgo: 52, cents: 212_00, shop: 'StudioLights', steps: ['unsubmitted', 'submitted', 'lost'] },
  { daysAgo: 70, cents: 35_00, shop: 'FrameFactory', steps: ['unsubmitted', 'expired'] },
];

const cashback = (items: Extract<Details, { kind: 'cashback' }>['items']) =>
  reward({ kind: 'cashback', items });

/** A record shop with a transaction of every kind, each in every state that it can be in. */
export function fairClaimsRecords() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730022918837', primary: true, openingCents: 0 },
    { id: SAVINGS, nickname: 'Savings', number: '730022919904', openingCents: 0 },
  ]);
  const cards = [
    createCard({ id: VIRTUAL_CARD, accountId: MAIN, last4: '7719', kind: 'virtual' }),
    createCard({ id: PHYSICAL_CARD, accountId: MAIN, last4: '2046' }),
    createCard({ id: COLLEAGUES_CARD, accountId: MAIN, last4: '5583', heldBy: 'Priya Raman' }),
  ];
  const write = writerOf(ledger);
  const book = (daysAgo: number, cents: number, title: string, sort: Sort) =>
    write(on(daysAgo, 12), MAIN, cents, title, sort);

  for (const day of lastDays(119))
    if (day.isOn('Mon', 'Thu'))
      write(day.at(5), MAIN, day.about(85_00), 'Vendrix Payments', payout);

  // Card payments.
  book(0, -23_40, 'Thames Street Café', purchase(PHYSICAL_CARD, '5814'));
  book(12, -118_00, 'Vinyl Press', { ...purchase(VIRTUAL_CARD, '5735'), hasReceipt: true });
  book(13, -52_00, 'Sleeve & Spine', purchase(PHYSICAL_CARD, '5111'));
  book(14, -76_00, 'Newport Electric', purchase(COLLEAGUES_CARD, '4900'));
  book(115, -64_00, 'Needle Exchange Audio', purchase(PHYSICAL_CARD, '5732'));
  book(9, 18_00, 'Sleeve & Spine', cardRefund(PHYSICAL_CARD));
  book(10, -80_00, 'ATM, Broadway', cashWithdrawal(PHYSICAL_CARD));
  reported.forEach((facts, index) => cards.push(...writeDispute(ledger, facts, index)));

  // Transfers, with the receipts that banks must give.
  const digits = { payeeLastDigits: '4417', description: 'September stock' };
  book(6, -410_00, 'Blue Note Wholesale', sentTo('Blue Note Wholesale', digits));
  book(7, -95_00, 'Eli Marsh', { ...sentTo('Eli Marsh'), hasReceipt: false });
  book(8, -60_00, 'Ocean State Movers', {
    ...sentTo('Ocean State Movers', digits),
    receiptUrl: 'https://banking.ledgora.localhost/documents/lost',
  });
  book(11, -45_00, 'Harbor Radio', {
    ...sentTo('Harbor Radio', digits),
    receiptUrl: 'https://receipts.example/harbor-radio',
  });
  book(15, 320_00, 'Folk Festival', receivedFrom('Folk Festival', { payeeLastDigits: '9020' }));
  write(on(16, 9), MAIN, -150_00, 'Jazz Cellar', sentTo('Jazz Cellar', digits)).ended = 'FAILED';
  write(on(17, 9), MAIN, -70_00, 'Jazz Cellar', sentTo('Jazz Cellar', digits)).ended = 'VOID';
  const returned = book(22, -130_00, 'Lou Tran', sentTo('Lou Tran', digits));
  link(returned, 'REVERSED_BY', book(20, 130_00, 'Lou Tran', returnedBy('Lou Tran')), 'REVERSES');
  const ownTransfer = (other: string) => betweenAccounts('TRANSFER', ledger.account(other));
  link(
    book(18, -300_00, 'To Savings', ownTransfer(SAVINGS)),
    'INTERNAL_TRANSFER',
    write(on(18, 12), SAVINGS, 300_00, 'From Main', ownTransfer(MAIN)),
    'INTERNAL_TRANSFER',
  );
  book(
    19,
    640_00,
    'Newport Jazz Fund',
    wiredFrom('Newport Jazz Fund', { payeeLastDigits: '5108' }),
  );
  const wire = (daysAgo: number, cents: number, payee: string, isAbroad = false) => {
    const method = isAbroad ? 'INTERNATIONAL_WIRE' : 'US_DOMESTIC_WIRE';
    const sent = book(daysAgo, -cents, payee, wiredTo(payee, { ...digits, method }));
    const cost = -transferFees[method];
    const fee = book(daysAgo, cost, 'Wire transfer fee', wireFee('OUTBOUND', method));
    link(sent, 'WIRE_TRANSFER_FEE', fee, 'WIRE_TRANSFER');
    return { sent, fee };
  };
  wire(26, 480_00, 'Groove Distribution');
  wire(27, 350_00, 'Schallplatten Köln', true);
  const { sent: wired, fee } = wire(28, 275_00, 'Turntable Repair Co.');
  const refund = book(25, -fee.cents, 'Wire transfer fee refund', wireFee('INBOUND'));
  link(wired, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER');
  link(fee, 'FEE_REVERSAL', refund, 'WIRE_TRANSFER_FEE');

  // What the bank and the platform add.
  const draw = {
    id: 'gid://vendrix/Tranche/7101',
    name: 'Record fair',
    cents: 2_000_00,
    requested: on(31, 10),
    destinationId: MAIN,
    funded: on(30, 12),
    repaysFrom: daysFromNow(-1),
    repaidCents: 0,
    interestCents: 26_00,
  };
  book(30, draw.cents, 'Fundara Line', creditDraw);
  book(35, -240_00, 'Payout moved', payoutTransfer);
  book(36, 25_00, 'Vendrix credit', platformCredit);
  book(
    37,
    19_50,
    'Cash back',
    cashback([
      { cents: 2_00, category: 'SHIPPING', percentage: '2' },
      { cents: 1_50, category: 'MARKETING', percentage: '1', vendor: 'Lumen Ads' },
      { cents: 3_00, category: 'APPS', percentage: '1.5' },
      { cents: 2_50, category: 'THEMES', percentage: '2.0' },
      { cents: 3_50, category: 'DOMAINS', percentage: '3' },
      { cents: 4_00, category: 'ELECTRONICS', percentage: '5' },
      { cents: 3_00, category: 'GENERAL', percentage: '0.5' },
    ]),
  );
  book(38, 4_00, 'Cash back', cashback([]));
  const rates = [
    { rate: '0.0345', from: on(69, 0), until: on(55, 0) },
    { rate: '0.0320', from: on(54, 0), until: on(40, 0) },
  ];
  book(39, 11_20, 'Interest', reward({ kind: 'interest', rates }));
  book(68, 9_80, 'Interest', reward({ kind: 'interest', rates: [] }));
  book(43, 20_00, 'Thanks for telling a friend', reward(null));
  endWith(ledger, { [MAIN]: 8_730_25, [SAVINGS]: 900_00 });

  return createBusiness({
    holder: nina,
    publicUuid: '35e8a1d0-94b7-4f63-bc12-d07a6e5f4819',
    id: '5315',
    name: 'Fair Claims Records',
    storeId: 315,
    connections: shop('Fair Claims Records', 'fair-claims-records'),
    address,
    shippingAddress: address,
    ledger,
    cards,
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    credit: {
      id: 'gid://vendrix/ToravelAccount/715',
      status: 'active',
      limitCents: 12_000_00,
      price: { rate: '0.0130', monthlyRate: '0.0130', remittanceRate: '0.12' },
      acceptedAt: daysFromNow(-40),
      draws: [draw],
      identityChecks: [{ status: 'passed' }],
    },
  });
}

/** Books a disputed purchase; returns the lost card and its replacement, if there was one. */
function writeDispute(
  ledger: Ledger,
  { daysAgo, cents, shop: title, steps, replacement, isReimbursed }: Reported,
  index: number,
): Card[] {
  const lostId = String(8_861_100 + index * 10);
  const newId = String(8_861_105 + index * 10);
  const dispute: Dispute = {
    id: String(640 + index),
    steps: steps.map((status, step) => ({ status, date: on(daysAgo - 1 - step, 10) })),
    replacementCardId: replacement && newId,
  };
  const write = writerOf(ledger);
  const paid = purchase(replacement ? lostId : VIRTUAL_CARD, '5732', dispute);
  // Booked at once: two workdays can be five days.
  const sort = { ...paid, settlesIn: 0 };
  const disputed = write(on(daysAgo, 3), MAIN, -cents, title, sort);
  if (isReimbursed) {
    const paidBack = reimbursement(dispute.id);
    dispute.reimbursement = write(on(daysAgo - 4, 15), MAIN, cents, title, paidBack);
    link(disputed, 'DISPUTE_REIMBURSEMENT', dispute.reimbursement, 'DISPUTED_TRANSACTION');
  }
  if (!replacement) return [];
  const lost = createCard({
    id: lostId,
    accountId: MAIN,
    last4: String(1107 + index * 731),
    kind: replacement.kind ?? 'physical',
    status: 'canceled',
    cancellationReason: 'fraud_dispute',
  });
  return [
    createCard({
      id: newId,
      accountId: MAIN,
      last4: String(4402 + index * 613),
      createdAt: on(daysAgo - 1, 11),
      replacementForId: lostId,
      ...replacement,
    }),
    lost,
  ];
}
