import { lastDays } from '../calendar';
import { Ledger, link } from '../Ledger';
import {
  betweenAccounts,
  payout,
  purchase,
  receivedFrom,
  reward,
  scheduledPayment,
  sentTo,
} from '../sorts';
import { createBusiness, createCard, endWith, shop, writerOf } from './createBusiness';

const MAIN = '7184503';
const TAXES = '7184510';
const CARD = '8720344';

/** A designer on his own: a few clients by the month, prints in the store, much software. */
export function okaforStudio() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730009925518', primary: true, openingCents: 0 },
    { id: TAXES, nickname: 'Taxes', number: '730009930164', openingCents: 0 },
  ]);
  const write = writerOf(ledger);

  for (const day of lastDays(120)) {
    const pay = (hour: number, cents: number, title: string, code: string) =>
      write(day.at(hour), MAIN, -cents, title, purchase(CARD, code));
    const earn = (client: string, cents: number, description: string) =>
      write(day.at(15), MAIN, cents, client, receivedFrom(client, { description }));

    if (day.isOn('Tue')) write(day.at(5), MAIN, day.about(164_00, 0.5), 'Vendrix Payments', payout);
    if (day.isOn('Mon', 'Thu')) pay(12, day.about(14_50, 0.3), 'Tin Kettle Café', '5814');
    if (day.isOn('Wed')) pay(18, day.about(32_00, 0.4), 'Metro Transit', '4111');
    if (day.isOn('Sat') && day.isInEvenWeek)
      pay(14, day.about(74_00, 0.4), 'Artist & Paper', '5943');

    if (day.date === 1)
      write(day.at(9), MAIN, -450_00, 'Foundry Coworking', scheduledPayment('Foundry Coworking'));
    if (day.date === 2) {
      earn('Northwind Outdoor', 3_200_00, 'Brand retainer');
      const sort = (other: string) => betweenAccounts('AUTO_TRANSFER', ledger.account(other));
      const sent = write(day.at(16), MAIN, -960_00, 'To Taxes', sort(TAXES));
      const saved = write(day.at(16), TAXES, 960_00, 'From Main', sort(MAIN));
      link(sent, 'INTERNAL_TRANSFER', saved, 'INTERNAL_TRANSFER');
    }
    if (day.date === 4) pay(8, 59_99, 'Vectorly Pro', '7372');
    if (day.date === 9) pay(8, 20_00, 'Typehouse Fonts', '5815');
    if (day.date === 11) earn('Lark & Finch Books', day.about(1_450_00, 0.3), 'Cover designs');
    if (day.date === 16) write(day.at(10), MAIN, -3_400_00, 'Theo Okafor', sentTo('Theo Okafor'));
    if (day.date === 19) pay(8, 65_00, 'Northline Mobile', '4814');
    if (day.date === 23) earn('Juniper Dental', 850_00, 'Website, part payment');
    if (day.date === 28) write(day.at(4), MAIN, day.about(9_20), 'Cash back', reward(null));
    if (day.ago === 1) earn('Northwind Outdoor', 1_200_00, 'Packaging, first half');
    if (day.ago === 0) pay(10, 18_75, 'Corner Deli', '5812');
  }
  endWith(ledger, { [MAIN]: 9_512_40, [TAXES]: 4_880_00 });

  const address = {
    address1: '1620 Central Avenue',
    address2: 'Studio 4',
    city: 'Minneapolis',
    province: 'MN',
    zip: '55413',
    country: 'US',
  };
  return createBusiness({
    holder: { id: '5209', name: 'Theo Okafor', phone: '+1 612 555 0177' },
    publicUuid: 'ae54f9d1-7c26-4b80-b3e2-6810d5c9a7f3',
    id: '5201',
    name: 'Okafor Studio',
    storeId: 201,
    connections: shop('Okafor Studio', 'okafor-studio'),
    address,
    shippingAddress: address,
    ledger,
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout'],
    cards: [createCard({ id: CARD, accountId: MAIN, last4: '7035' })],
    limits: [{ type: 'outgoing', period: 'DAY', cents: 10_000_00, count: null }],
    externalAccounts: [
      { id: '9501', institution: 'Lakes Community Bank', lastDigits: '2290', status: 'active' },
    ],
  });
}
