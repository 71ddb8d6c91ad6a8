import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useSettling } from '@ledgora/platform';
import { type ComponentProps, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated, { LayoutAnimationConfig } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Banner } from '#components/banner';
import { Button } from '#components/button';
import { PriorityGlow } from '#components/card';
import { IconButton } from '#components/icons';
import { MoveMoneyDescriptionModal } from '#components/input-overlay';
import { NetworkError } from '#components/network-error';
import { AmountInputDisplay, NumericKeypad } from '#components/numeric-keypad';
import { ScreenHeader } from '#components/screen';
import {
  type MoveMoneyAction,
  type MoveMoneySuccessState,
  moveMoneyTimingStrings,
} from '#components/transfers';
import { MoveMoneySelectSection } from './MoveMoneySelectSection';
import { moveMoneyStrings } from './strings';
import { useBackButton } from './useBackButton';
import { useFormReviewLayoutAnimations } from './useFormReviewLayoutAnimations';
import { useTransferForm } from './useTransferForm';

const trackingPrefixes = {
  add: 'MoveMoneyAddFunds',
  send: 'MoveMoneySend',
  transfer: 'MoveMoneyTransfer',
};
const PLAIN_TEXT = /^[a-zA-Z0-9\s]*$/;

interface MoveMoneyFormProps {
  action: MoveMoneyAction;
  onClose: () => void;
  onSubmitSuccess: (state: MoveMoneySuccessState) => void;
  style: ComponentProps<typeof Animated.View>['style'];
}

/** How much, from where and to where; then the same once more for the last look before it is sent. */
export function MoveMoneyForm({ action, onClose, onSubmitSuccess, style }: MoveMoneyFormProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const [timing] = useI18n(moveMoneyTimingStrings);
  const { colors, spacing } = useValtrioTheme();
  const motion = useFormReviewLayoutAnimations();
  const bottom = useSafeAreaInsets().bottom;
  const form = useTransferForm(action);
  const { business, stage, limits, transferInput, transfer, displayAmount } = form;
  const { isSubmitting, relinkingPlaidAccount } = transfer;
  const [isDescriptionOpen, setDescriptionOpen] = useState(false);
  useSettling(stage);

  const isReview = stage === 'review';
  const isLocked = isSubmitting || relinkingPlaidAccount;
  const edit = () => form.setStage('editing');
  useBackButton(() => {
    if (isLocked) return;
    if (isReview) edit();
    else onClose();
  });

  async function send() {
    if (!transferInput) return;
    const { transferId } = await transfer.transferFunds(transferInput);
    if (transferId)
      onSubmitSuccess({
        action,
        amount: displayAmount,
        subtitle: timing.translate(form.timing.successSubtitleKey),
      });
  }

  const reviewTitle = action === 'send' ? 'confirm' : 'confirmTransfer';
  const title = isReview
    ? i18n.translate(`MoveMoneyForm.${reviewTitle}`)
    : i18n.translate(`MoveMoneyActions.${action}`);
  const tracking = trackingPrefixes[action];

  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, { backgroundColor: colors['surface-base'] }, style]}
    >
      <LayoutAnimationConfig skipEntering skipExiting>
        {isReview && (
          <Animated.View
            entering={motion.standardFadeIn}
            exiting={motion.standardFadeOut}
            style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
          >
            <PriorityGlow glow="rainbow" backgroundColor="surface-base" />
          </Animated.View>
        )}
        <ScreenHeader
          left={
            isReview ? (
              <IconButton
                key="back"
                type="chevron-left"
                emphasis="secondary"
                accessibilityLabel={i18n.translate('MoveMoneyForm.back')}
                trackingName="MoveMoneyFormBackButton"
                disabled={isLocked}
                onPress={edit}
              />
            ) : (
              <IconButton
                key="close"
                type="cross"
                emphasis="secondary"
                accessibilityLabel={i18n.translate('MoveMoneyForm.close')}
                trackingName="MoveMoneyFormCloseButton"
                disabled={isLocked}
                onPress={onClose}
              />
            )
          }
          middle={
            <Text variant="titleMedium+" accessibilityRole="header" numberOfLines={1}>
              {title}
            </Text>
          }
        />
        {business.status === 'failed' ? (
          <NetworkError
            error={business.error}
            isRetrying={business.isRetrying}
            onRefresh={business.retry}
          />
        ) : (
          <>
            <ScrollView
              showsVerticalScrollIndicator={false}
              contentContainerStyle={{ flexGrow: 1, gap: spacing['400'] }}
            >
              <Animated.View
                layout={motion.standardLayoutTransition}
                style={[styles.amount, { padding: spacing['400'] }]}
              >
                <AmountInputDisplay
                  value={displayAmount}
                  accessibilityLabel={title}
                  testID="move-money-content-amount-display"
                />
                {isReview && (
                  <Animated.View entering={motion.delayedFadeIn} exiting={motion.standardFadeOut}>
                    <Text variant="body" color="text-secondary" textAlign="center">
                      {timing.translate(form.timing.reviewTimingKey)}
                    </Text>
                  </Animated.View>
                )}
              </Animated.View>
              {!isReview && limits.amountValidationError && (
                <Box testID="move-money-error-banner" paddingHorizontal="400">
                  <Banner variant={limits.amountValidationErrorVariant}>
                    {limits.amountValidationError}
                  </Banner>
                </Box>
              )}
              <Animated.View layout={motion.standardLayoutTransition}>
                <MoveMoneySelectSection
                  action={action}
                  bankAccounts={form.bankAccounts}
                  externalAccounts={form.externalAccounts}
                  payee={form.payee}
                  selectedSourceSelection={form.source}
                  selectedDestinationSelection={form.destination}
                  onSelectedSourceChange={form.selectSource}
                  onSelectedDestinationChange={form.selectDestination}
                  review={isReview || isSubmitting}
                  showBalances={!isReview}
                />
              </Animated.View>
              {isReview && form.feeText && (
                <Box paddingHorizontal="400">
                  <Banner>
                    {i18n.translate('MoveMoneyForm.transferFee', { fee: form.feeText })}
                  </Banner>
                </Box>
              )}
              {isReview ? (
                <Box flexGrow={1} alignItems="center" justifyContent="space-between" gap="400">
                  {transferInput && transferInput.type !== 'intraLedgoraTransfer' ? (
                    <>
                      <Animated.View
                        entering={motion.enteringInPlaceOfKeypad}
                        exiting={motion.exitingKeypad}
                      >
                        <Button
                          emphasis="tertiary"
                          fullWidth={false}
                          icon="compose"
                          trackingName={`${tracking}DescriptionButton`}
                          disabled={isSubmitting}
                          onPress={() => setDescriptionOpen(true)}
                        >
                          {form.description || i18n.translate('MoveMoneyForm.addDescription')}
                        </Button>
                      </Animated.View>
                      <Animated.View
                        entering={motion.standardFadeIn}
                        exiting={motion.standardFadeOut}
                        style={{ paddingHorizontal: spacing['400'] }}
                      >
                        <Text variant="bodySmall" color="text-secondary" textAlign="center">
                          {i18n.translate('Legal.MoveMoney.authorization', {
                            sendButton: i18n.translate('Legal.MoveMoney.sendButton'),
                          })}
                        </Text>
                      </Animated.View>
                    </>
                  ) : null}
                </Box>
              ) : (
                <Animated.View entering={motion.enteringKeypad} exiting={motion.exitingKeypad}>
                  <NumericKeypad onInput={form.typeAmount} onDeletePress={form.deleteDigit} />
                </Animated.View>
              )}
            </ScrollView>
            <Box padding="400" style={{ paddingBottom: Math.max(bottom, spacing['400']) }}>
              <Button
                emphasis="high"
                size="large"
                trackingContext={{
                  trackingName: `${tracking}${isReview ? 'Submit' : 'Review'}Button`,
                  componentValue: form.sendDeliveryMethodKind,
                }}
                disabled={
                  relinkingPlaidAccount ||
                  !transferInput ||
                  (!isReview && !!limits.amountValidationError)
                }
                loading={transfer.loading}
                onPress={() => {
                  // Returns nothing: the button would go on loading behind a dialog.
                  if (isReview) void send();
                  else form.setStage('review');
                }}
              >
                {isReview
                  ? i18n.translate('Legal.MoveMoney.sendButton')
                  : i18n.translate('MoveMoneyActions.review')}
              </Button>
            </Box>
          </>
        )}
      </LayoutAnimationConfig>
      <MoveMoneyDescriptionModal
        visible={isDescriptionOpen}
        description={form.description}
        confirmDiscard
        validDescriptionRegex={PLAIN_TEXT}
        onClose={() => setDescriptionOpen(false)}
        onSave={form.setDescription}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  amount: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
