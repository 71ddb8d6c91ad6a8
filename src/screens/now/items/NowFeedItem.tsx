import type { FeedItem, NowBusiness } from '../feedItems';
import { useNowFeedItemInteraction } from '../useNowFeedAnalytics';
import type { useNowFeedDismissals } from '../useNowFeedDismissals';
import { AddToWalletFeedItem } from './AddToWalletFeedItem';
import { BankingHolidayFeedItem } from './BankingHolidayFeedItem';
import { CheckDepositIssueFeedItem } from './CheckDepositIssueFeedItem';
import { FundaraOfferFeedItem } from './FundaraOfferFeedItem';
import { InsightsFeedItem } from './InsightsFeedItem';
import { PhysicalCardFeedItem } from './PhysicalCardFeedItem';
import { IdvChallengeFeedItem, RemediationFeedItem } from './RestrictionFeedItems';
import { TwoStepAuthFeedItem } from './TwoStepAuthFeedItem';

interface NowFeedItemProps {
  item: FeedItem;
  /** The position in the feed, as reports count it. */
  position: number;
  cardHolder?: NonNullable<NowBusiness['userCardHolder']>;
  dismiss: ReturnType<typeof useNowFeedDismissals>['dismiss'];
  getFeedRequestIdentifier: () => string;
}

export function NowFeedItem({
  item,
  position,
  cardHolder,
  dismiss,
  getFeedRequestIdentifier,
}: NowFeedItemProps) {
  const onInteraction = useNowFeedItemInteraction(item, position, getFeedRequestIdentifier);
  // Without the item, a dismissal lasts for this session only.
  const dismissForNow = (itemId: string) => dismiss(itemId);

  switch (item.__typename) {
    case 'AddToWalletFeedItemV1':
      return (
        <AddToWalletFeedItem item={item} onDismiss={dismissForNow} onInteraction={onInteraction} />
      );
    case 'FundaraOfferFeedItemV1':
      return <FundaraOfferFeedItem item={item} onInteraction={onInteraction} />;
    case 'BankingHolidayFeedItemV1':
      return <BankingHolidayFeedItem date={item.date} body={item.body} />;
    case 'PhysicalBankingCardFeedItemV1':
      return (
        <PhysicalCardFeedItem
          id={item.id}
          card={item.card ?? undefined}
          cardHolder={cardHolder}
          bankAccountId={item.bankAccountId}
          onDismiss={dismissForNow}
          onInteraction={onInteraction}
        />
      );
    case 'CheckDepositIssueFeedItemV1':
      return (
        <CheckDepositIssueFeedItem
          item={item}
          position={position}
          dismiss={(issueId) => dismiss(issueId, item)}
          getFeedRequestIdentifier={getFeedRequestIdentifier}
        />
      );
    case 'RemediationFeedItemV1':
      return <RemediationFeedItem item={item} onInteraction={onInteraction} />;
    case 'IdvChallengeFeedItemV1':
      return <IdvChallengeFeedItem item={item} onInteraction={onInteraction} />;
    case 'TransactionInsightFeedItemV1':
      return <InsightsFeedItem data={item} onInteraction={onInteraction} />;
    case 'TwoStepAuthFeedItemV1':
      return (
        <TwoStepAuthFeedItem
          id={item.id}
          title={item.title}
          body={item.body}
          onDismiss={() => dismissForNow(item.id)}
          onInteraction={onInteraction}
        />
      );
    default:
      return null;
  }
}
