import { I18n } from '@ledgora/i18n';
import { CardDeliveryCarrier, CardDeliveryStatus } from '#core/schema';
import { type CardToActivate, getDeliveryDescription } from './deliveryDescription';
import { activateCardContentStrings } from './strings';

const i18n = new I18n([activateCardContentStrings.fallback], { locale: 'en', currency: 'USD' });
const deliveryDetails = {
  status: CardDeliveryStatus.Shipped,
  expectedArrivalDate: '2025-01-31',
  carrier: CardDeliveryCarrier.RoyalMail,
  trackingUrl: null,
  deliveryAddress: { address1: '31 Vesper Street', city: 'Portland', country: 'US' },
};
const sent = { deliveryDetails, replacementFor: null };
const replacement = { deliveryDetails, replacementFor: { id: '7', last4: '4417' } };
const but = (facts: object) => ({ ...sent, deliveryDetails: { ...deliveryDetails, ...facts } });

const lastMoment = new Date(2025, 0, 31, 23, 59, 59);
const nextDay = new Date(2025, 1, 1);
const where = 'at 31 Vesper Street by January 31, 2025 via Royal Mail.';

afterEach(() => jest.useRealTimers());

test.each<[string, Date, object, string | undefined]>([
  ['that is expected today', lastMoment, sent, `Your card is expected to arrive ${where}`],
  [
    'that replaces another',
    lastMoment,
    replacement,
    `This is a replacement for card ·· 4417 and is expected to arrive ${where}`,
  ],
  [
    'that replaces another, and is late',
    nextDay,
    replacement,
    `Your card was expected to arrive ${where} If you haven't received it, request a new card.`,
  ],
  [
    'that went back to its sender',
    lastMoment,
    but({ status: CardDeliveryStatus.Returned, expectedArrivalDate: null }),
    "Your card couldn't be delivered. Request a new card.",
  ],
  [
    'that comes by a carrier of which only the bank knows',
    lastMoment,
    but({ carrier: 'city_post' }),
    'Your card is expected to arrive at 31 Vesper Street by January 31, 2025 via CITY POST.',
  ],
  ['that was delivered', nextDay, but({ status: CardDeliveryStatus.Delivered }), undefined],
  ['without a carrier', lastMoment, but({ carrier: null }), undefined],
  ['that comes some day', lastMoment, but({ expectedArrivalDate: 'soon' }), undefined],
  ['without a street', lastMoment, but({ deliveryAddress: { address1: '' } }), undefined],
])('a new card %s', (_name, now, card, message) => {
  jest.useFakeTimers({ now });
  expect(getDeliveryDescription(card as CardToActivate, i18n)?.message).toBe(message);
});
