import type { GlyphName } from '@ledgora/design-kit';
import type { I18n } from '@ledgora/i18n';
import type { AvatarProps } from '#components/avatar';
import { formatDay, isDateTodayOrPast, parseLocalDate } from '#components/dates';
import { CardCancellationReason, CardDeliveryStatus, CardStatus } from '#core/schema';
import type { FeedItemOf } from '../feedItems';
import type { physicalCardStrings } from '../strings';

export type PhysicalCard = NonNullable<FeedItemOf<'PhysicalBankingCardFeedItemV1'>['card']>;
type DeliveryAddress = NonNullable<PhysicalCard['deliveryDetails']>['deliveryAddress'];

/** What the feed tells the user about their card, or asks them to do. */
export type PhysicalCardState =
  | { state: 'none' | 'delivered' | 'cancelled_user_reported_fraud' | 'expiring' | 'expired' }
  | { state: 'ordered'; shippingAddress?: string }
  | { state: 'shipping'; shippingAddress?: string; expectedArrivalDate?: string };

export function derivePhysicalCardState(card?: PhysicalCard | null): PhysicalCardState {
  if (!card) return { state: 'none' };
  const { status, cancellationReason, deliveryDetails } = card;
  if (
    status === CardStatus.Canceled &&
    cancellationReason === CardCancellationReason.UserReportedFraud
  )
    return { state: 'cancelled_user_reported_fraud' };
  if (status === CardStatus.Expired) return { state: 'expired' };
  if (status === CardStatus.Active && card.expiresSoon) return { state: 'expiring' };

  const shippingAddress = formatAddress(deliveryDetails?.deliveryAddress);
  const expectedArrivalDate = deliveryDetails?.expectedArrivalDate || undefined;
  switch (deliveryDetails?.status) {
    case CardDeliveryStatus.Delivered:
      return { state: 'delivered' };
    case CardDeliveryStatus.Shipped:
      return expectedArrivalDate && isDateTodayOrPast(expectedArrivalDate)
        ? { state: 'delivered' }
        : { state: 'shipping', shippingAddress, expectedArrivalDate };
    case CardDeliveryStatus.Pending:
      return { state: 'ordered', shippingAddress };
    case CardDeliveryStatus.Canceled:
    case CardDeliveryStatus.Failure:
    case CardDeliveryStatus.Returned:
      return { state: 'none' };
    default:
      // The bank may know nothing of the delivery yet when it has just taken the order.
      return status === CardStatus.Inactive && !cancellationReason
        ? { state: 'ordered', shippingAddress }
        : { state: 'none' };
  }
}

const formatAddress = (address?: DeliveryAddress) =>
  address
    ? [address.address1, address.address2, address.city, address.province]
        .filter(Boolean)
        .join(', ')
    : undefined;

interface Appearance {
  titleKey: Parameters<I18n<NonNullable<(typeof physicalCardStrings)['key']>>['translate']>[0];
  icon: GlyphName;
  variant: AvatarProps['variant'];
  hasChevron: boolean;
  /** How many of the three delivery steps are done; absent when no card is on its way. */
  filledSegments?: number;
}

export const appearances: Record<PhysicalCardState['state'], Appearance> = {
  none: {
    titleKey: 'PhysicalCardFeedItem.orderTitle',
    icon: 'delivery',
    variant: 'default',
    hasChevron: true,
  },
  ordered: {
    titleKey: 'PhysicalCardFeedItem.orderedTitle',
    icon: 'delivery',
    variant: 'default',
    hasChevron: false,
    filledSegments: 1,
  },
  shipping: {
    titleKey: 'PhysicalCardFeedItem.shippingTitle',
    icon: 'delivery',
    variant: 'default',
    hasChevron: false,
    filledSegments: 2,
  },
  delivered: {
    titleKey: 'PhysicalCardFeedItem.deliveredTitle',
    icon: 'delivery',
    variant: 'default',
    hasChevron: true,
    filledSegments: 2,
  },
  cancelled_user_reported_fraud: {
    titleKey: 'PhysicalCardFeedItem.cancelledUserReportedFraudTitle',
    icon: 'cancel-credit-card',
    variant: 'critical',
    hasChevron: true,
  },
  expiring: {
    titleKey: 'PhysicalCardFeedItem.expiringTitle',
    icon: 'credit-card',
    variant: 'warning',
    hasChevron: true,
  },
  expired: {
    titleKey: 'PhysicalCardFeedItem.expiredTitle',
    icon: 'cancel-credit-card',
    variant: 'critical',
    hasChevron: true,
  },
};

export function getSubtitle(card: PhysicalCardState, i18n: I18n): string | undefined {
  switch (card.state) {
    case 'ordered':
      return card.shippingAddress
        ? i18n.translate('PhysicalCardFeedItem.shipsTo', { address: card.shippingAddress })
        : undefined;
    case 'shipping': {
      const day = card.expectedArrivalDate;
      if (!day) return undefined;
      const options = { month: 'long', day: '2-digit' } as const;
      const date = formatDay(i18n, day, options, parseLocalDate(day));
      return i18n.translate('PhysicalCardFeedItem.expectedBy', { date });
    }
    case 'delivered':
      return i18n.translate('PhysicalCardFeedItem.expectedToArriveByNow');
    default:
      return undefined;
  }
}
