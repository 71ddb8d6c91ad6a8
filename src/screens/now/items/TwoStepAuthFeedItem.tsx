import { Card } from '#components/card';
import { Spinner } from '#components/icons';
import type { ReportInteraction } from '../useNowFeedAnalytics';
import { FeedItemChevron, FeedItemContent, FeedItemPressable } from './FeedItemContent';
import { useTwoStepAuth } from './useTwoStepAuth';

interface TwoStepAuthFeedItemProps {
  id: string;
  title: string;
  body: string;
  onDismiss(): void;
  onInteraction: ReportInteraction;
}

/** Asks the user to set up two-step authentication. */
export const TwoStepAuthFeedItem = (props: TwoStepAuthFeedItemProps) => (
  <Card>
    <TwoStepAuthFeedItemContent {...props} />
  </Card>
);

function TwoStepAuthFeedItemContent({ title, body, ...item }: TwoStepAuthFeedItemProps) {
  const { hidden, loading, onPress } = useTwoStepAuth(item);
  if (hidden) return null;
  return (
    <FeedItemPressable
      accessibilityLabel={`${title}, ${body}`}
      accessibilityState={{ disabled: loading }}
      disabled={loading}
      trackingName="NowFeedTwoStepAuthCard"
      componentValue="setup_tfa"
      onPress={onPress}
    >
      <FeedItemContent
        icon="info"
        variant="warning"
        title={title}
        body={body}
        trailing={loading ? <Spinner size="medium" /> : <FeedItemChevron />}
      />
    </FeedItemPressable>
  );
}
