import { Box, Text } from '@ledgora/design-kit';
import { useNavigation } from '@react-navigation/native';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import type { FeedItemOf } from '../feedItems';
import type { ReportInteraction } from '../useNowFeedAnalytics';

export const FUNDARA_OFFER_PRESS_ACTION = 'open_fundara_offer';

interface FundaraOfferFeedItemProps {
  item: FeedItemOf<'FundaraOfferFeedItemV1'>;
  onInteraction: ReportInteraction;
}

/** An offer of credit. */
export function FundaraOfferFeedItem({ item, onInteraction }: FundaraOfferFeedItemProps) {
  const navigation = useNavigation();
  return (
    <Card
      glow="rainbow"
      accessibilityLabel={item.accessibilityLabel}
      trackingContext={{
        trackingName: 'NowFeedFundaraOfferCard',
        componentValue: FUNDARA_OFFER_PRESS_ACTION,
      }}
      onPress={() => {
        onInteraction({ type: 'press', action: FUNDARA_OFFER_PRESS_ACTION });
        navigation.navigate('FundaraOffer');
      }}
    >
      <Box minHeight={165} padding="400" gap="400" justifyContent="space-between">
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="400">
          <Box flex={1}>
            <Text variant="body+">{item.eyebrow}</Text>
          </Box>
          <Icon type="chevron-right" color="icon-secondary" />
        </Box>
        <Text variant="titleLarge+">{item.title}</Text>
      </Box>
    </Card>
  );
}
