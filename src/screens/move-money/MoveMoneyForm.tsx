import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, useSettling, windowSize } from '@ledgora/platform';
import {
  type ComponentProps,
  type ComponentRef,
  memo,
  type ReactNode,
  useLayoutEffect,
  useRef,
} from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated, { LayoutAnimationConfig } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Banner } from '#components/banner';
import { Button } from '#components/button';
import { PriorityGlow } from '#components/card';
import { IconButton } from '#components/icons';
import { useHasChanged } from '#components/motion';
import { NetworkError } from '#components/network-error';
import {
  AmountInputDisplay,
  KeypadForm,
  NumericKeypad,
  useIsKeypadBeside,
} from '#components/numeric-keypad';
import { HeaderTitle, ScreenHeader } from '#components/screen';
import { FixedFoot, useSideInsets } from '#components/screen-state';
import {
  type MoveMoneyAction,
  type MoveMoneySuccessState,
  moveMoneyTimingStrings,
  useWholeHours,
} from '#components/transfers';
import { useBackButton } from '#core/navigation';
import { GrowIn } from './GrowIn';
import { MoveMoneySelectSection } from './MoveMoneySelectSection';
import { moveMoneyStrings } from './strings';
import { TransferReview } from './TransferReview';
import { type FormMotion, useFormReviewLayoutAnimations } from './useFormReviewLayoutAnimations';
import { useHandlers } from './useHandlers';
import { type TransferForm, useTransferForm } from './useTransferForm';

const trackingPrefixes = {
  add: 'MoveMoneyAddFunds',
  send: 'MoveMoneySend',
  transfer: 'MoveMoneyTransfer',
};

interface MoveMoneyFormProps {
  action: MoveMoneyAction;
  onClose: () => void;
  onSubmitSuccess: (state: MoveMoneySuccessState) => void;
  /** It is on its way out: it still shows, but takes no press. */
  isLeaving: boolean;
  style: ComponentProps<typeof Animated.View>['style'];
}

/** How much, from where and to where; then the same once more for the last look before it is sent. */
export function MoveMoneyForm({
  action,
  onClose,
  onSubmitSuccess,
  isLeaving,
  style,
}: MoveMoneyFormProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const [timing] = useI18n(moveMoneyTimingStrings);
  const { colors } = useValtrioTheme();
  const motion = useFormReviewLayoutAnimations(isLeaving);
  const form = useTransferForm(action);
  const { business, stage, transferInput, transfer, displayAmount } = form;
  const { isSubmitting, relinkingPlaidAccount } = transfer;
  useSettling(stage);

  const isReview = stage === 'review';
  const isLocked = isSubmitting || relinkingPlaidAccount || isLeaving;
  const { goBack } = useHandlers({ goBack: () => (isReview ? form.edit() : onClose()) });
  useBackButton(() => {
    if (!isLocked) goBack();
  });

  async function send() {
    if (!transferInput) return;
    if ((await transfer.transferFunds(transferInput)) === 'done')
      onSubmitSuccess({
        action,
        amount: displayAmount,
        subtitle: timing.translate(form.resolveTiming().successSubtitleKey),
      });
  }

  const reviewTitle = action === 'send' ? 'confirm' : 'confirmTransfer';
  const title = isReview
    ? i18n.translate(`MoveMoneyForm.${reviewTitle}`)
    : i18n.translate(`MoveMoneyActions.${action}`);
  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        { backgroundColor: colors['surface-base'], pointerEvents: isLeaving ? 'none' : 'auto' },
        useSideInsets(),
        style,
      ]}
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
        <FormHeader title={title} isReview={isReview} isLocked={isLocked} onBack={goBack} />
        {business.status === 'failed' ? (
          <NetworkError
            error={business.error}
            isRetrying={business.isRetrying}
            onRefresh={business.retry}
          />
        ) : (
          <FormContent
            action={action}
            title={title}
            form={form}
            motion={motion}
            foot={<SendButton action={action} form={form} onSend={send} />}
          />
        )}
      </LayoutAnimationConfig>
    </Animated.View>
  );
}

interface FormHeaderProps {
  title: string;
  isReview: boolean;
  isLocked: boolean;
  onBack: () => void;
}

const FormHeader = memo(function FormHeader({
  title,
  isReview,
  isLocked,
  onBack,
}: FormHeaderProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  return (
    <ScreenHeader
      left={
        <IconButton
          type={isReview ? 'chevron-left' : 'cross'}
          emphasis="secondary"
          accessibilityLabel={i18n.translate(`MoveMoneyForm.${isReview ? 'back' : 'close'}`)}
          trackingName={isReview ? 'MoveMoneyFormBackButton' : 'MoveMoneyFormCloseButton'}
          disabled={isLocked}
          onPress={onBack}
        />
      }
      middle={<HeaderTitle>{title}</HeaderTitle>}
    />
  );
});

/** A digit draws only what depends on the amount. */
const Keypad = memo(NumericKeypad);

interface PartProps {
  action: MoveMoneyAction;
  form: TransferForm;
}

interface FormContentProps extends PartProps {
  title: string;
  motion: FormMotion;
  foot: ReactNode;
}

function FormContent({ action, title, form, motion, foot }: FormContentProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { spacing } = useValtrioTheme();
  const { stage, limits, transferInput, transfer } = form;
  const isReview = stage === 'review';

  const isLow = useIsLow();
  const lowPadding = useIsKeypadBeside() ? '050' : '100';
  const amountPadding = spacing[isLow ? lowPadding : '400'];
  // On the way between the two shapes of a phone that is turned, texts would be stretched.
  const { left, right } = useSafeAreaInsets();
  const isTurned = useHasChanged([useDeviceValue(windowSize).width, left, right]);
  const layoutTransition = isTurned ? undefined : motion.standardLayoutTransition;
  const hasBeenReviewed = useRef(false);
  if (isReview) hasBeenReviewed.current = true;

  // With large texts it may be scrolled down to the button that changed the stage.
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const toTop = () => scroll.current?.scrollTo({ y: 0, animated: false });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage begins at its top, and whoever types sees the amount
  useLayoutEffect(toTop, [stage, form.displayAmount]);

  return (
    <KeypadForm
      // Stands still: with large texts people type while they see the amount.
      keypad={
        !isReview && (
          <GrowIn isStill={!hasBeenReviewed.current} exiting={motion.exitingKeypad}>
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
        style={{ pointerEvents: form.isLoadingLimits ? 'none' : 'auto' }}
        contentContainerStyle={{
          flexGrow: 1,
          gap: spacing[isLow ? '200' : '400'],
          // The last row's edge lies outside of it, where the keypad would cut it off.
          paddingBottom: isReview ? 0 : amountPadding,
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

/** With less height than this the keypad would hide whom the money goes to. */
const LEAST_USUAL_HEIGHT = 640;
function useIsLow() {
  const { top, bottom } = useSafeAreaInsets();
  return useDeviceValue(windowSize).height - top - bottom < LEAST_USUAL_HEIGHT;
}

/** Follows the clock: a review may stand beyond the hour until which money still arrives today. */
function ArrivalEstimate({ resolveTiming }: Pick<TransferForm, 'resolveTiming'>) {
  const [timing] = useI18n(moveMoneyTimingStrings);
  useWholeHours();
  return (
    <Text variant="body" color="text-secondary" textAlign="center">
      {timing.translate(resolveTiming().reviewTimingKey)}
    </Text>
  );
}

/** First it leads to the review, then it sends. */
function SendButton({ action, form, onSend }: PartProps & { onSend: () => Promise<void> }) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { spacing } = useValtrioTheme();
  const { stage, limits, transferInput, transfer } = form;
  const isReview = stage === 'review';
  const step = isReview ? 'Submit' : 'Review';
  return (
    <FixedFoot
      padding="400"
      style={{ paddingBottom: Math.max(useSafeAreaInsets().bottom, spacing['400']) }}
    >
      <Button
        emphasis="high"
        size="large"
        trackingContext={{
          trackingName: `${trackingPrefixes[action]}${step}Button`,
          componentValue: form.sendDeliveryMethodKind,
        }}
        disabled={
          transfer.relinkingPlaidAccount ||
          !transferInput ||
          (!isReview && !!limits.amountValidationError)
        }
        loading={form.isLoadingLimits || transfer.isSending}
        restsLonger={isReview}
        onPress={() => {
          // Returns nothing: the button would go on loading behind a dialog.
          if (isReview) void onSend();
          else void form.review();
        }}
      >
        {isReview
          ? i18n.translate('Legal.MoveMoney.sendButton')
          : i18n.translate('MoveMoneyActions.review')}
      </Button>
    </FixedFoot>
  );
}

const styles = StyleSheet.create({
  amount: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
