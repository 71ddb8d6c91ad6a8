import type { I18n, Strings } from '@ledgora/i18n';
import type { GetActivateCardQuery } from '#api';
import { isPastExpectedArrival } from '#components/dates';
import { CardDeliveryCarrier, CardDeliveryStatus, withFallback } from '#core/schema';
import type { activateCardContentStrings } from './strings';

type Business = NonNullable<GetActivateCardQuery['business']>;
export type CardToActivate = NonNullable<NonNullable<Business['userCardHolder']>['bankingCard']>;
type Translator = typeof activateCardContentStrings extends Strings<infer Key> ? I18n<Key> : never;

const carrierKeyOf = withFallback(
  {
    [CardDeliveryCarrier.Dhl]: 'carrier.dhl',
    [CardDeliveryCarrier.Fedex]: 'carrier.fedex',
    [CardDeliveryCarrier.RoyalMail]: 'carrier.royalMail',
    [CardDeliveryCarrier.Usps]: 'carrier.usps',
  },
  undefined,
);

/** For a carrier that this version of the app doesn't know, it is the bank's identifier. */
export function carrierName(carrier: CardDeliveryCarrier, i18n: Translator): string {
  const key = carrierKeyOf(carrier);
  return key ? i18n.translate(key) : carrier.replaceAll('_', ' ').toUpperCase();
}

/** With these statuses the card won't arrive, whatever the expected date is. */
const lostStatuses: unknown[] = [
  CardDeliveryStatus.Failure,
  CardDeliveryStatus.Returned,
  CardDeliveryStatus.Canceled,
];

/**
 * Formats the date without converting it to the phone's time zone; returns an empty text if it is
 * invalid.
 */
export function formatShortDate(
  day: string,
  i18n: Pick<I18n, 'formatDate'>,
  month: 'long' | 'short' = 'long',
): string {
  const midnight = Date.parse(`${day}T00:00:00Z`);
  if (Number.isNaN(midnight)) return '';
  return i18n.formatDate(midnight, { month, day: 'numeric', year: 'numeric', timeZone: 'UTC' });
}

interface DeliveryDescription {
  variant: 'beforeArrival' | 'pastArrival';
  message: string;
}

/** Says when and where a card arrives, or should have arrived. */
export function getDeliveryDescription(
  { deliveryDetails: delivery, replacementFor }: CardToActivate,
  i18n: Translator,
): DeliveryDescription | null {
  const address = delivery?.deliveryAddress?.address1;
  const { carrier, expectedArrivalDate: day, status } = delivery ?? {};
  if (lostStatuses.includes(status))
    return { variant: 'pastArrival', message: i18n.translate('deliveryBanner.notDelivered') };
  const date = day && formatShortDate(day, i18n);
  if (!address || !carrier || !date || status === CardDeliveryStatus.Delivered) return null;

  const facts = { address, carrier: carrierName(carrier, i18n), date };
  if (isPastExpectedArrival(day))
    return {
      variant: 'pastArrival',
      message: i18n.translate('deliveryBanner.pastArrival', facts),
    };
  const last4 = replacementFor?.last4;
  return {
    variant: 'beforeArrival',
    message: last4
      ? i18n.translate('deliveryBanner.replacementBeforeArrival', { ...facts, last4 })
      : i18n.translate('deliveryBanner.beforeArrival', facts),
  };
}
