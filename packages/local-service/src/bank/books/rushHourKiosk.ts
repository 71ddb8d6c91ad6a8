import { lastDays } from '../calendar';
import { Ledger } from '../Ledger';
import { payout, purchase, scheduledPayment } from '../sorts';
import { createBusiness, createCard, endWith, shop, writerOf } from './createBusiness';

const MAIN = '7402203';
const CARD = '8862017';
const DAYS = 365;
const LEFT_FOR_THE_WEEK_CENTS = 9_000_00;

const suppliers = [
  'Union Square Bakery',
  'Metro News Wholesale',
  'Ice & Water Co.',
  'Lunch Box Kitchen',
  'Corner Candy',
  'Fresh Cut Fruit',
  'Hudson Dairy',
  'Paper Cup Depot',
  'Gum & Mints Direct',
  'Umbrella House',
  'Phone Cable Outlet',
  'Daybreak Coffee',
  'Pretzel Works',
];

/** A kiosk in a station, which buys a little of everything each day: more than 5,000 transactions. */
export function rushHourKiosk() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730021770452', primary: true, openingCents: 0 },
  ]);
  const write = writerOf(ledger);
  for (const day of lastDays(DAYS)) {
    write(day.at(1), MAIN, day.about(1_150_00), 'Vendrix Payments', payout);
    suppliers.forEach((supplier, index) =>
      write(day.at(2 + index), MAIN, -day.about(62_00, 0.5), supplier, purchase(CARD, '5499')),
    );
    if (!day.isOn('Fri')) continue;
    const spare = ledger.balance([MAIN], day.at(22)) - LEFT_FOR_THE_WEEK_CENTS;
    if (spare > 0) write(day.at(22), MAIN, -spare, 'Omar Haddad', scheduledPayment('Omar Haddad'));
  }
  endWith(ledger, { [MAIN]: 14_060_30 });

  const address = {
    address1: '4 Station Hall',
    city: 'Newark',
    province: 'NJ',
    zip: '07102',
    country: 'US',
  };
  return createBusiness({
    holder: { id: '5320', name: 'Omar Haddad', phone: '+1 862 555 0119' },
    publicUuid: 'b90f4a77-52c8-4e0d-8d3b-1e6c07a95f28',
    id: '5321',
    name: 'Rush Hour Kiosk',
    storeId: 321,
    connections: shop('Rush Hour Kiosk', 'rush-hour-kiosk'),
    address,
    shippingAddress: address,
    ledger,
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    cards: [createCard({ id: CARD, accountId: MAIN, last4: '3358' })],
  });
}
