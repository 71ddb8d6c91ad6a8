import type { GetCardV3Query } from '#api';
import { isUnreplacedFraudCanceledPhysicalCard } from '#components/accounts';
import { CardDeliveryStatus, CardStatus } from '#core/schema';

type Business = NonNullable<GetCardV3Query['business']>;
export type CardOnScreen = NonNullable<NonNullable<Business['userCardHolder']>['bankingCard']>;
export type Replacement = NonNullable<CardOnScreen['replacedBy']>;

/** Whether another card takes the place of this one, and is on its way or there. */
export const shouldShowReplacementBanner = ({ deliveryDetails }: Replacement): boolean => {
  const status = deliveryDetails?.status;
  return (
    status === CardDeliveryStatus.Shipped ||
    status === CardDeliveryStatus.Pending ||
    status === CardDeliveryStatus.Delivered
  );
};

type Money = { amount: string } | null | undefined;
const isUsedUp = (limit: Money, remaining: Money) =>
  !!limit && !!remaining && Number(remaining.amount) <= 0;

/** The one thing that its owner has to know of a card first. */
export function bannerFor(card: CardOnScreen) {
  if (isUsedUp(card.dailySpendingLimit, card.remainingDailySpending)) return 'spendingLimitReached';
  if (isUsedUp(card.dailyAtmWithdrawalLimit, card.remainingDailyAtmWithdrawal))
    return 'atmWithdrawalLimitReached';
  if (card.replacedBy && shouldShowReplacementBanner(card.replacedBy)) return 'replacement';
  if (isUnreplacedFraudCanceledPhysicalCard(card)) return 'fraudCanceled';
  if (card.status === CardStatus.Expired) return 'expired';
  if (card.expiresSoon) return 'expiringSoon';
  if (card.status === CardStatus.Locked) return 'locked';
  return null;
}
