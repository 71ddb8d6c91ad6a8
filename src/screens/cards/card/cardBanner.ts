import type { GetCardV3Query } from '#api';
import { isUnreplacedFraudCanceledPhysicalCard } from '#components/accounts';
import { CardDeliveryStatus, CardStatus } from '#core/schema';

type Business = NonNullable<GetCardV3Query['business']>;
export type CardOnScreen = NonNullable<NonNullable<Business['userCardHolder']>['bankingCard']>;
export type Replacement = NonNullable<CardOnScreen['replacedBy']>;

/** Whether the replacement card is on its way or delivered, and not activated yet. */
export const shouldShowReplacementBanner = ({ status, deliveryDetails }: Replacement): boolean => {
  const delivery = deliveryDetails?.status;
  return (
    status === CardStatus.Inactive &&
    (delivery === CardDeliveryStatus.Shipped ||
      delivery === CardDeliveryStatus.Pending ||
      delivery === CardDeliveryStatus.Delivered)
  );
};

const isInUse = (card?: Replacement | null) =>
  card?.status === CardStatus.Active || card?.status === CardStatus.Locked;

type Money = { amount: string } | null | undefined;
/** A limit of zero never counts as reached: such a card isn't meant for withdrawals. */
const isUsedUp = (limit: Money, remaining: Money) =>
  Number(limit?.amount) > 0 && !!remaining && Number(remaining.amount) <= 0;

/** Returns why the user should order a replacement, if there is a reason. */
function reasonToReplace(card: CardOnScreen) {
  if (isUnreplacedFraudCanceledPhysicalCard(card)) return 'fraudCanceled';
  if (card.status === CardStatus.Expired) return 'expired';
  return card.expiresSoon ? 'expiringSoon' : null;
}

/** Chooses the most important notice about a card. */
export function bannerFor(card: CardOnScreen) {
  if (isUsedUp(card.dailySpendingLimit, card.remainingDailySpending)) return 'spendingLimitReached';
  if (isUsedUp(card.dailyAtmWithdrawalLimit, card.remainingDailyAtmWithdrawal))
    return 'atmWithdrawalLimitReached';
  if (card.replacedBy && shouldShowReplacementBanner(card.replacedBy)) return 'replacement';
  const reason = isInUse(card.replacedBy) ? null : reasonToReplace(card);
  return reason ?? (card.status === CardStatus.Locked ? 'locked' : null);
}
