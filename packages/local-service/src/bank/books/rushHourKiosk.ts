import { lastDays } from '../calendar';
import { Ledger, type Sort } from '../Ledger';
import { payout, purchase, scheduledPayment } from '../sorts';
import { createBusiness, createCard, endWith, shop, writerOf } from './createBusiness';

const MAIN = '7402203';
const CARD = '8862017';
const DAYS = 365;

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
  let earned = 0;
  for (const day of lastDays(DAYS)) {
    const book = (hour: number, cents: number, title: string, sort: Sort) => {
      write(day.at(hour), MAIN, cents, title, sort);
      earned += cents;
    };
    book(1, day.about(1_150_00), 'Vendrix Payments', payout);
    suppliers.forEach((supplier, index) =>
      book(2 + index, -day.about(62_00, 0.5), supplier, purchase(CARD, '5499')),
    );
    // On Fridays the owner gets what the week has earned.
    if (day.isOn('Fri') && earned > 0)
      book(22, -earned, 'Omar Haddad', scheduledPayment('Omar Haddad'));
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
