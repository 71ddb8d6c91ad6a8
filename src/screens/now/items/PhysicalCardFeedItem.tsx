import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Card, useItemAnimation } from '#components/card';
import { useAdminCardPage } from '#components/card-rows';
import { ProgressBar } from '#components/progress-bar';
import { Pulse } from '#components/skeleton';
import { useShowToast } from '#components/toasts';
import { useResultNavigation } from '#core/navigation';
import { CardStatus } from '#core/schema';
import type { NowBusiness } from '../feedItems';
import { physicalCardStrings, twoStepAuthStrings } from '../strings';
import type { ReportInteraction } from '../useNowFeedAnalytics';
import { FeedItemChevron, FeedItemContent, FeedItemPressable } from './FeedItemContent';
import {
  appearances,
  derivePhysicalCardState,
  getSubtitle,
  type PhysicalCard,
  type PhysicalCardState,
} from './physicalCard';

interface PhysicalCardFeedItemProps {
  id: string;
  card?: PhysicalCard;
  cardHolder?: NonNullable<NowBusiness['userCardHolder']>;
  /** The account that a new card will spend from. */
  bankAccountId: string;
  onDismiss(itemId: string): void;
  onInteraction: ReportInteraction;
}

/**
 * Follows the user's card from the order to its activation, and offers to replace it when needed.
 */
export function PhysicalCardFeedItem({ card, ...item }: PhysicalCardFeedItemProps) {
  const [hidden, setHidden] = useState(false);
  /** The card that the user has just ordered, until the feed has it. */
  const [ordered, setOrdered] = useState<{ card: PhysicalCard; insteadOf?: PhysicalCard }>();
  if (hidden) return null;

  const shown = ordered && ordered.insteadOf === card ? ordered.card : card;
  const state = derivePhysicalCardState(shown);
  return (
    <Card borderRadius="rounded-md" glow={state.state === 'delivered' ? 'green' : undefined}>
      <PhysicalCardFeedItemContent
        {...item}
        card={shown}
        state={state}
        onHide={() => setHidden(true)}
        onCardUpdate={(next) => setOrdered({ card: next, insteadOf: card })}
      />
    </Card>
  );
}

interface ContentProps extends PhysicalCardFeedItemProps {
  state: PhysicalCardState;
  onHide(): void;
  onCardUpdate(card: PhysicalCard): void;
}

function PhysicalCardFeedItemContent(props: ContentProps) {
  const { state } = props;
  const [i18n] = useI18n(physicalCardStrings);
  const { titleKey, icon, variant, hasChevron, filledSegments } = appearances[state.state];
  const title = i18n.translate(titleKey);
  const subtitle = getSubtitle(state, i18n);
  return (
    <FeedItemPressable
      accessibilityLabel={subtitle ? `${title}, ${subtitle}` : title}
      trackingName="NowFeedPhysicalCardCard"
      componentValue="order_card"
      onPress={usePressPhysicalCard(props)}
    >
      <FeedItemContent
        icon={icon}
        variant={variant}
        title={title}
        trailing={hasChevron && <FeedItemChevron />}
      />
      {filledSegments !== undefined && (
        <DeliveryProgress
          filledSegments={filledSegments}
          isDelivered={state.state === 'delivered'}
          subtitle={subtitle}
        />
      )}
    </FeedItemPressable>
  );
}

interface DeliveryProgressProps {
  filledSegments: number;
  isDelivered: boolean;
  subtitle?: string;
}

function DeliveryProgress({ filledSegments, isDelivered, subtitle }: DeliveryProgressProps) {
  const tone = isDelivered ? 'success' : 'highlight';
  // The tab stays mounted behind the others, where the animation would drain the battery.
  const isFocused = useIsFocused();
  return (
    <Box paddingHorizontal="400" paddingBottom="500" gap="300">
      <Box flexDirection="row" gap="100">
        {[1, 2].map((segment) => (
          <Box key={segment} flex={1}>
            <ProgressBar progress={filledSegments >= segment ? 1 : 0} tone={tone} />
          </Box>
        ))}
        <Box flex={1}>
          {isDelivered ? (
            <Pulse animate={isFocused} from={0.2} to={1} duration={1200}>
              <ProgressBar progress={1} tone={tone} />
            </Pulse>
          ) : (
            <ProgressBar progress={0} tone={tone} />
          )}
        </Box>
      </Box>
      {subtitle && (
        <Text variant="bodySmall" color="text-secondary">
          {subtitle}
        </Text>
      )}
    </Box>
  );
}

const works: CardStatus[] = [CardStatus.Active, CardStatus.Locked];

function usePressPhysicalCard({
  id,
  card,
  state: { state },
  cardHolder,
  bankAccountId,
  onDismiss,
  onInteraction,
  onHide,
  onCardUpdate,
}: ContentProps) {
  const [i18n] = useI18n(twoStepAuthStrings);
  const { showErrorToast } = useShowToast();
  const openAdminPage = useAdminCardPage();
  const navigation = useNavigation();
  const { navigateWithResult } = useResultNavigation();
  const surface = useItemAnimation();
  const isDebugItem = id.startsWith('debug-');

  function leave() {
    onInteraction({ type: 'dismiss' });
    surface.dismiss(() => {
      onHide();
      onDismiss(id);
    });
  }

  async function activate(cardId: string) {
    const answer = await navigateWithResult('ActivateCardSheet', { cardId });
    if (answer?.action !== 'activate') return;
    const activation = await navigateWithResult('ActivateCard', {
      cardId,
      refetchOnSuccess: false,
    });
    if (activation?.action === 'activated') leave();
  }

  async function order() {
    if (!cardHolder) {
      Observability.logger.error({
        tags: ['PhysicalCardFeedItem'],
        message: 'PhysicalCardFeedItem: cardHolder is required to navigate to OrderCardScreen',
      });
      return showErrorToast(i18n.translate('tfaSetupError'));
    }
    const answer = await navigateWithResult('OrderCard', {
      cardHolderId: cardHolder.id,
      cardHolderName: cardHolder.name ?? '',
      bankAccountId,
      ...(cardHolder.latestShippingAddress && {
        shippingAddress: cardHolder.latestShippingAddress,
      }),
      ...(isDebugItem && { debugCurrentState: state }),
      refetchOnSuccess: false,
    });
    if (answer?.action === 'update') {
      surface.prepareUpdate();
      onCardUpdate(answer.card);
    } else if (answer?.action === 'complete') leave();
  }

  return () => {
    onInteraction({ type: 'press', action: 'order_card' });
    const needsReplacement =
      state === 'cancelled_user_reported_fraud' || state === 'expiring' || state === 'expired';
    if (card && needsReplacement) {
      openAdminPage(card.id, 'replace');
    } else if (card?.status === CardStatus.Inactive && !isDebugItem) void activate(card.id);
    // The card was activated before the feed had it. The user has a working card and needs no offer
    // for another.
    else if (card && works.includes(card.status) && state !== 'none' && !isDebugItem)
      navigation.navigate('Card', { cardId: card.id });
    else void order();
  };
}
