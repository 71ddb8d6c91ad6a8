import { Box, Text, type TrackingProps, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { Divider } from '#components/list';
import { CardStatus } from '#core/schema';
import {
  type CardFacts,
  glowForState,
  isGreyed,
  kindKey,
  resolveAccountName,
  TRANSLATION_KEY,
} from './cardModel';
import { walletCardStrings } from './strings';
import { useBadgeState } from './useBadgeState';
import { WalletCardBadge } from './WalletCardBadge';
import { Wordmark } from './Wordmark';

/** The width of a whole card divided by its height. */
export const CARD_ASPECT_RATIO = 1.586;
export const CARD_ROW_HEIGHT = 64;
/** The least height of a card that is as high as its texts need. */
const MIN_CARD_HEIGHT = 200;

interface CardLookProps {
  card: CardFacts;
  /** Shown if there is no card number. */
  cardHolderName: string;
  /** All cards of the business are deactivated. */
  deactivated?: boolean;
  /** Shows the card's own state even if all cards are deactivated. */
  hideDisabledStyling?: boolean;
}

interface WalletCardProps extends CardLookProps, TrackingProps {
  variant?: 'large' | 'row';
  /** Hides "Physical" or "Virtual"; a row always shows it. */
  hideKindLabel?: boolean;
  /** The card can be pressed only when it also has a label for screen readers. */
  onPress?: () => void;
  accessibilityLabel?: string;
  /** Shown below a row, on the same surface. */
  footer?: ReactNode;
}

/** A bank card, either drawn whole or as a row in a list. */
export function WalletCard({
  variant = 'large',
  hideKindLabel,
  footer,
  onPress,
  accessibilityLabel,
  trackingName,
  trackingContext,
  disableTracking,
  ...look
}: WalletCardProps) {
  const { card, deactivated = false, hideDisabledStyling } = look;
  const state = useBadgeState(card, deactivated && !hideDisabledStyling);
  const glow = glowForState(state, card.kind);
  const press = accessibilityLabel &&
    onPress && { onPress, accessibilityLabel, trackingName, trackingContext, disableTracking };
  const isRow = variant === 'row';
  return (
    <Card
      {...press}
      borderRadius="rounded-md"
      // In a list only a card that has to be activated glows.
      glow={isRow && state !== 'activate' ? undefined : glow}
    >
      {isRow ? (
        <CardRow {...look} footer={footer} />
      ) : (
        <WholeCard {...look} hideKindLabel={hideKindLabel} />
      )}
    </Card>
  );
}

/**
 * The shape of a real card. With large texts or in landscape it is only as high as its texts need.
 */
export function useWholeCardShape() {
  const { width, height } = useDeviceValue(windowSize);
  const { isAccessibleFontScale } = useTextScaleSettings();
  return isAccessibleFontScale || width > height
    ? { minHeight: MIN_CARD_HEIGHT }
    : { aspectRatio: CARD_ASPECT_RATIO };
}

/** The colours of a card's texts. */
const inksOf = ({ card, deactivated = false, hideDisabledStyling }: CardLookProps) =>
  isGreyed(card, deactivated && !hideDisabledStyling)
    ? ({ main: 'text-disabled', secondary: 'text-disabled' } as const)
    : ({ main: 'text', secondary: 'text-secondary' } as const);

function WholeCard({ hideKindLabel, ...look }: CardLookProps & { hideKindLabel?: boolean }) {
  const [i18n] = useI18n(walletCardStrings);
  const { card, cardHolderName, deactivated } = look;
  const inks = inksOf(look);
  const state = useBadgeState(card, deactivated);
  const accountName = resolveAccountName(card.account, i18n);
  const kindLine = [
    !hideKindLabel && i18n.translate(kindKey(card)),
    state && i18n.translate(TRANSLATION_KEY[state]),
  ]
    .filter(Boolean)
    .join(' · ');
  return (
    <Box padding="400" justifyContent="space-between" style={useWholeCardShape()}>
      <Box flexDirection="row" justifyContent="space-between" gap="200">
        <Box flexShrink={1}>
          {!!accountName && (
            <Text variant="bodySmall+" color="text-disabled" numberOfLines={2}>
              {i18n.translate('linkedToAccount', {
                accountName: (
                  <Text key="name" variant="bodySmall+" color={inks.main}>
                    {accountName}
                  </Text>
                ),
              })}
            </Text>
          )}
          {kindLine !== '' && (
            <Text variant="bodySmall+" color={inks.secondary}>
              {kindLine}
            </Text>
          )}
        </Box>
        <Icon type="vendrix" size={32} color="text" fontScaling={false} />
      </Box>
      <Box flexDirection="row" justifyContent="space-between" alignItems="center" gap="200">
        {/* As many lines as a long name needs: the digits are at its end. */}
        <Text variant="bodySmall+" color={inks.main} flexShrink={1}>
          {card.last4
            ? i18n.translate('cardHolderInfo', { cardHolderName, last4: card.last4 })
            : cardHolderName}
        </Text>
        <Wordmark />
      </Box>
    </Box>
  );
}

function CardRow({ footer, ...look }: CardLookProps & { footer?: ReactNode }) {
  const [i18n] = useI18n(walletCardStrings);
  const { card, cardHolderName, deactivated } = look;
  return (
    <>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="300"
        paddingHorizontal="400"
        paddingVertical="200"
        minHeight={CARD_ROW_HEIGHT}
      >
        <Card borderRadius="rounded-xsm">
          <Box width={46} height={32} alignItems="center" justifyContent="center">
            <Icon type="vendrix" size={24} color="text" fontScaling={false} />
          </Box>
        </Card>
        {/* Wraps, since a wide badge would leave no room for the digits. */}
        <Box
          flex={1}
          flexDirection="row"
          alignItems="center"
          flexWrap="wrap"
          columnGap="300"
          rowGap="100"
        >
          {/* If it could shrink as well, a phone would never wrap. */}
          <Text variant="body+" color={inksOf(look).main} numberOfLines={1} flexGrow={1}>
            {card.status === CardStatus.Inactive
              ? cardHolderName
              : i18n.translate('cardInfo', {
                  kindLabel: i18n.translate(kindKey(card)),
                  last4: card.last4 ?? '',
                })}
          </Text>
          <WalletCardBadge card={card} size="row" deactivated={deactivated} />
        </Box>
      </Box>
      {footer && (
        <>
          <Divider marginHorizontal="400" />
          {footer}
        </>
      )}
    </>
  );
}
