import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { type ComponentProps, memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { LayoutAnimationConfig } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { PriorityGlow } from '#components/card';
import { IconButton } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { HeaderTitle, ScreenHeader, useStageName } from '#components/screen';
import { useSideInsets } from '#components/screen-state';
import {
  type MoveMoneyAction,
  type MoveMoneySuccessState,
  moveMoneyTimingStrings,
} from '#components/transfers';
import { useBackButton } from '#core/navigation';
import { FormContent } from './FormContent';
import { moveMoneyStrings } from './strings';
import { trackingPrefixes } from './trackingPrefixes';
import { useFormReviewLayoutAnimations } from './useFormReviewLayoutAnimations';
import { useHandlers } from './useHandlers';
import { type TransferForm, useTransferForm } from './useTransferForm';

interface MoveMoneyFormProps {
  action: MoveMoneyAction;
  onClose: () => void;
  onSubmitSuccess: (state: MoveMoneySuccessState) => void;
  /** While the form is animated out it is still visible, but ignores presses. */
  isLeaving: boolean;
  style: ComponentProps<typeof Animated.View>['style'];
}

/**
 * The user enters the amount, the source and the destination, reviews them, and sends the transfer.
 */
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
  useDebouncedPresses(stage);

  // The review changes the amount's name, which is said by itself.
  useStageName(i18n.translate(`MoveMoneyActions.${action}`));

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

interface SendButtonProps {
  action: MoveMoneyAction;
  form: TransferForm;
  onSend: () => Promise<void>;
}

/** Opens the review first; on the review it sends the transfer. */
function SendButton({ action, form, onSend }: SendButtonProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { spacing } = useValtrioTheme();
  const { stage, limits, transferInput, transfer } = form;
  const isReview = stage === 'review';
  const step = isReview ? 'Submit' : 'Review';
  return (
    <Box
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
        debouncesLonger={isReview}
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
    </Box>
  );
}
