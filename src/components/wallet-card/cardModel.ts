import { isUnreplacedFraudCanceledPhysicalCard } from '#components/accounts';
import { isPastExpectedArrival } from '#components/dates';
import { CardCancellationReason, CardDeliveryStatus, CardKind, CardStatus } from '#core/schema';

interface Account {
  id?: string;
  nickname?: string | null;
  primary?: boolean;
  /** The account that has replaced this one. */
  successor?: Account | null;
}

/** The fields of a card that every query of cards has. */
export interface CardFacts {
  kind: CardKind;
  status: CardStatus;
  last4?: string | null;
  expiresSoon?: boolean;
  wasReplaced?: boolean;
  cancellationReason?: CardCancellationReason | null;
  deliveryDetails?: {
    status?: CardDeliveryStatus | null;
    /** A day such as "2026-04-20". */
    expectedArrivalDate?: string | null;
  } | null;
  account?: Account | null;
}

/** The text for each state. A card that simply works has none. */
export const TRANSLATION_KEY = {
  locked: 'locked',
  shipped: 'onTheWay',
  activate: 'activate',
  canceled: 'canceled',
  expired: 'expired',
  fraudReplacement: 'fraudReplacement',
  expiringSoon: 'expiringSoon',
  deactivated: 'deactivated',
} as const;
export type CardBadgeState = keyof typeof TRANSLATION_KEY | null;

/** `deactivated` means that all cards of the business are deactivated. */
export function badgeState(card?: CardFacts | null, deactivated = false): CardBadgeState {
  if (!card) return null;
  if (deactivated) return 'deactivated';
  if (card.status === CardStatus.Active) return card.expiresSoon ? 'expiringSoon' : null;
  if (card.deliveryDetails?.status === CardDeliveryStatus.Canceled) return 'canceled';
  if (isUnreplacedFraudCanceledPhysicalCard(card)) return 'fraudReplacement';
  switch (card.status) {
    case CardStatus.Locked:
    case CardStatus.Suspended:
      return 'locked';
    case CardStatus.Expired:
      return 'expired';
    case CardStatus.Canceled:
      return 'canceled';
    case CardStatus.Inactive:
      return card.kind === CardKind.Physical ? physicalCardToCome(card) : 'activate';
    default:
      return null;
  }
}

function physicalCardToCome({ cancellationReason, deliveryDetails }: CardFacts): CardBadgeState {
  if (cancellationReason === CardCancellationReason.DesignRejected) return 'canceled';
  return deliveryProgress(deliveryDetails) === 'onTheWay' ? 'shipped' : 'activate';
}

export const kindKey = ({ kind }: CardFacts) =>
  kind === CardKind.Virtual ? 'virtual' : 'physical';

/** The state of a card's delivery; nothing if it won't come or was never sent. */
export function deliveryProgress(delivery: CardFacts['deliveryDetails']) {
  switch (delivery?.status) {
    case CardDeliveryStatus.Delivered:
      return 'arrived';
    case CardDeliveryStatus.Shipped:
      return isPastExpectedArrival(delivery.expectedArrivalDate) ? 'arrived' : 'onTheWay';
    case CardDeliveryStatus.Pending:
      return 'onTheWay';
    default:
      return null;
  }
}

/** Whether a card is drawn as one that can't be used. */
export const isGreyed = (card: CardFacts, deactivated: boolean) =>
  deactivated ||
  card.status === CardStatus.Canceled ||
  card.status === CardStatus.Expired ||
  card.deliveryDetails?.status === CardDeliveryStatus.Canceled;

export function glowForState(state: CardBadgeState, kind: CardKind) {
  if (state === 'locked') return 'grey';
  if (kind === CardKind.Virtual) return undefined;
  if (state === 'activate') return 'green';
  return state === null || state === 'shipped' ? 'rainbow' : undefined;
}

/** The name of the account that a card spends from. */
export function resolveAccountName(
  account: CardFacts['account'],
  i18n: { translate(key: 'main'): string },
): string | undefined {
  if (!account) return undefined;
  if (account.primary || account.successor?.primary) return i18n.translate('main');
  return account.successor?.nickname ?? account.nickname ?? undefined;
}
