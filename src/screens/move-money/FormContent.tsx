import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { type ComponentRef, memo, type ReactNode, useLayoutEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Banner } from '#components/banner';
import { useHasChanged } from '#components/motion';
import {
  AmountInputDisplay,
  KeypadForm,
  NumericKeypad,
  useIsKeypadBeside,
  useIsLow,
} from '#components/numeric-keypad';
import { type MoveMoneyAction, moveMoneyTimingStrings, useWholeHours } from '#components/transfers';
import { GrowIn } from './GrowIn';
import { MoveMoneySelectSection } from './MoveMoneySelectSection';
import { moveMoneyStrings } from './strings';
import { TransferReview } from './TransferReview';
import { trackingPrefixes } from './trackingPrefixes';
import type { FormMotion } from './useFormReviewLayoutAnimations';
import type { TransferForm } from './useTransferForm';

/** A digit draws only what depends on the amount. */
const Keypad = memo(NumericKeypad);

interface FormContentProps {
  action: MoveMoneyAction;
  form: TransferForm;
  title: string;
  motion: FormMotion;
  foot: ReactNode;
}

/** The amount, the accounts or recipient between which it moves, and the keypad or the review. */
export function FormContent({ action, title, form, motion, foot }: FormContentProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { spacing } = useValtrioTheme();
  const { stage, limits, transferInput, transfer } = form;
  const isReview = stage === 'review';

  const isLow = useIsLow();
  const lowPadding = useIsKeypadBeside() ? '050' : '100';
  const amountPadding = spacing[isLow ? lowPadding : '400'];
  // The layout animation would stretch texts while the phone is being rotated.
  const { left, right } = useSafeAreaInsets();
  const isTurned = useHasChanged([useDeviceValue(windowSize).width, left, right]);
  const layoutTransition = isTurned ? undefined : motion.standardLayoutTransition;
  const hasBeenReviewed = useRef(false);
  if (isReview) hasBeenReviewed.current = true;

  // With large texts it may be scrolled down to the button that changed the stage.
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const toTop = () => scroll.current?.scrollTo({ y: 0, animated: false });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage starts at its top, and typing scrolls to the amount
  useLayoutEffect(toTop, [stage, form.displayAmount]);

  return (
    <KeypadForm
      // The keypad stays outside the scroll view: with large texts the amount stays visible while
      // the user types.
      keypad={
        !isReview && (
          <GrowIn skipAnimation={!hasBeenReviewed.current} exiting={motion.exitingKeypad}>
            <Keypad
              disabled={form.isLoadingLimits}
              onInput={form.typeAmount}
              onDeletePress={form.deleteDigit}
            />
          </GrowIn>
        )
      }
      foot={foot}
    >
      <ScrollView
        ref={scroll}
        showsVerticalScrollIndicator={false}
        // Otherwise the first press in the window for the description, which is a child of this view, would only
        // close the keyboard.
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          flexGrow: 1,
          gap: spacing[isLow ? '200' : '400'],
          // The last row's border is drawn outside the row, where the keypad would cut it off.
          paddingBottom: isReview ? 0 : amountPadding,
          // Android ignores this in `style`.
          pointerEvents: form.isLoadingLimits ? 'none' : 'auto',
        }}
      >
        <Animated.View
          layout={layoutTransition}
          style={[styles.amount, { padding: amountPadding, gap: spacing['100'] }]}
        >
          <AmountInputDisplay
            value={form.displayAmount}
            accessibilityLabel={title}
            testID="move-money-content-amount-display"
            isLow={isLow}
          />
          {isReview && (
            <Animated.View entering={motion.delayedFadeIn} exiting={motion.standardFadeOut}>
              <ArrivalEstimate resolveTiming={form.resolveTiming} />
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
        <Animated.View layout={layoutTransition}>
          <MoveMoneySelectSection
            action={action}
            bankAccounts={form.bankAccounts}
            externalAccounts={form.externalAccounts}
            payee={form.payee}
            selectedSourceSelection={form.source}
            selectedDestinationSelection={form.destination}
            onSelectedSourceChange={form.selectSource}
            onSelectedDestinationChange={form.selectDestination}
            review={isReview || transfer.isSubmitting}
            showBalances={!isReview}
          />
        </Animated.View>
        {isReview && form.feeText && (
          <Box paddingHorizontal="400">
            <Banner>{i18n.translate('MoveMoneyForm.transferFee', { fee: form.feeText })}</Banner>
          </Box>
        )}
        {isReview && transferInput?.type === 'intraLedgoraTransfer' && <Box flexGrow={1} />}
        {isReview && transferInput && transferInput.type !== 'intraLedgoraTransfer' && (
          <TransferReview
            description={form.description}
            onDescriptionChange={form.setDescription}
            disabled={transfer.isSubmitting}
            trackingName={`${trackingPrefixes[action]}DescriptionButton`}
            motion={motion}
          />
        )}
      </ScrollView>
    </KeypadForm>
  );
}

/** Follows the clock: the cut-off for arrival today may pass while the user reads the review. */
function ArrivalEstimate({ resolveTiming }: Pick<TransferForm, 'resolveTiming'>) {
  const [timing] = useI18n(moveMoneyTimingStrings);
  useWholeHours();
  return (
    <Text variant="body" color="text-secondary" textAlign="center">
      {timing.translate(resolveTiming().reviewTimingKey)}
    </Text>
  );
}

const styles = StyleSheet.create({
  amount: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
