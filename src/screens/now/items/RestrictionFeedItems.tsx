import { Card } from '#components/card';
import { getShopHandle, useLinking } from '#components/links';
import { useActiveShop } from '#core/business';
import { RiskRestrictionStatus } from '#core/schema';
import { ADMIN_WEB_HOST } from '#core/settings';
import type { FeedItemOf } from '../feedItems';
import type { ReportInteraction } from '../useNowFeedAnalytics';
import { FeedItemChevron, FeedItemContent, FeedItemPressable } from './FeedItemContent';

/** Opens the page of the admin web app on which a restriction can be lifted. */
function useOpenAdminPage(page: string, onInteraction: ReportInteraction) {
  const { activeShop } = useActiveShop();
  const { openURL } = useLinking();
  return () => {
    if (!activeShop) return;
    onInteraction({ type: 'press', action: 'open_admin_link' });
    openURL(`https://${ADMIN_WEB_HOST}/store/${getShopHandle(activeShop.shopDomain)}/${page}`);
  };
}

interface RestrictionProps<Kind extends 'IdvChallengeFeedItemV1' | 'RemediationFeedItemV1'> {
  item: FeedItemOf<Kind>;
  onInteraction: ReportInteraction;
}

/** The bank has to verify who runs the business, or is doing so. */
export function IdvChallengeFeedItem({
  item,
  onInteraction,
}: RestrictionProps<'IdvChallengeFeedItemV1'>) {
  const open = useOpenAdminPage('vendrix-ledgora/account', onInteraction);
  return (
    <Card>
      {item.status === RiskRestrictionStatus.Active ? (
        <RestrictionContent {...item} trackingName="NowFeedIdvChallengeCard" onPress={open} />
      ) : (
        <FeedItemContent
          icon="clock"
          variant="highlightSubtle"
          title={item.title}
          body={item.body}
        />
      )}
    </Card>
  );
}

/** The bank needs more information on the business. */
export function RemediationFeedItem({
  item,
  onInteraction,
}: RestrictionProps<'RemediationFeedItemV1'>) {
  const open = useOpenAdminPage('vendrix-ledgora/profile-assessment/remediation', onInteraction);
  return (
    <Card>
      <RestrictionContent {...item} trackingName="NowFeedRemediationCard" onPress={open} />
    </Card>
  );
}

interface RestrictionContentProps {
  title: string;
  body: string;
  trackingName: string;
  onPress(): void;
}

const RestrictionContent = ({ title, body, trackingName, onPress }: RestrictionContentProps) => (
  <FeedItemPressable
    accessibilityLabel={`${title}, ${body}`}
    trackingName={trackingName}
    componentValue="open_admin_link"
    onPress={onPress}
  >
    <FeedItemContent
      icon="identity-card"
      variant="critical"
      title={title}
      body={body}
      trailing={<FeedItemChevron />}
    />
  </FeedItemPressable>
);
