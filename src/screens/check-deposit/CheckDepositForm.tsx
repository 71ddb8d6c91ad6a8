import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { toFileUrl } from '@ledgora/platform';
import { type ComponentProps, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Banner } from '#components/banner';
import { Button } from '#components/button';
import { PriorityGlow } from '#components/card';
import { CheckDepositImagePreview } from '#components/check-deposits';
import { useAsk } from '#components/dialogs';
import { IconButton } from '#components/icons';
import { MoveMoneyDescriptionModal } from '#components/input-overlay';
import { NetworkError } from '#components/network-error';
import { AmountInputDisplay } from '#components/numeric-keypad';
import { HeaderTitle, ScreenHeader, useStageName } from '#components/screen';
import { useSideInsets } from '#components/screen-state';
import { SinglePressable } from '#components/tracked-pressable';
import type { MoveMoneySuccessState } from '#components/transfers';
import { useBackButton, useLeaveGuard } from '#core/navigation';
import { CheckDepositAmountModal } from './CheckDepositAmountModal';
import { CheckDepositSelectSection } from './CheckDepositSelectSection';
import { getTypedCapturedImages } from './capturedImages';
import type { CapturedImage } from './checkDepositCaptureRoute';
import { checkDepositFormStrings } from './strings';
import { type CheckDepositFormState, useCheckDepositForm } from './useCheckDepositForm';

export interface CheckDepositFormProps {
  capturedImages: readonly CapturedImage[];
  /** Identifies the capture that the photos belong to. */
  captureSessionKey: string;
  /** The returned deposit that the new photos are for; undefined for a new deposit. */
  checkDepositId?: string;
  onClose: () => void;
  onDepositAnother: () => void;
  /** Returns the new photos, or null if the user took none. */
  onRetakeImages: () => Promise<readonly CapturedImage[] | null>;
  onSubmitSuccess: (state: MoveMoneySuccessState) => void;
  /** The form is being closed: it is still visible, but ignores presses. */
  isLeaving: boolean;
  style: ComponentProps<typeof Animated.View>['style'];
}

/** Asks for the check's amount and description, and for the account it goes to. */
export function CheckDepositForm(props: CheckDepositFormProps) {
  const { onClose, onSubmitSuccess, isLeaving, style } = props;
  const [i18n] = useI18n(checkDepositFormStrings);
  const title = i18n.translate('CheckDepositForm.title');
  useStageName(title);
  const { colors, borderRadii } = useValtrioTheme();
  const ask = useAsk();
  /** True once the check is deposited or discarded, so that the form closes without a question. */
  const isOver = useRef(false);
  const form = useCheckDepositForm({
    ...props,
    onSubmitSuccess(state) {
      isOver.current = true;
      onSubmitSuccess(state);
    },
  });
  const { business } = form;
  const isLocked = form.isSubmitting || form.isRetaking || isLeaving;

  async function mayGiveUp() {
    const answer = await ask({
      title: i18n.translate('CheckDepositForm.cancelDialog.title'),
      body: i18n.translate('CheckDepositForm.cancelDialog.body'),
      actions: [
        {
          answer: 'keepGoing',
          label: i18n.translate('CheckDepositForm.cancelDialog.keepGoing'),
          variant: 'tertiary',
          trackingName: 'CheckDepositFormKeepGoingButton',
        },
        {
          answer: 'cancel',
          label: i18n.translate('CheckDepositForm.cancelDialog.cancel'),
          variant: 'destructive',
          trackingName: 'CheckDepositFormCancelButton',
        },
      ],
    });
    return answer === 'cancel';
  }
  async function cancel() {
    if (!(await mayGiveUp())) return;
    isOver.current = true;
    onClose();
  }
  useBackButton(() => {
    if (!isLocked) void cancel();
  });
  // Also asks when a notification or a link opens another page.
  useLeaveGuard(!isLeaving, async () => isOver.current || mayGiveUp());

  return (
    <Animated.View
      testID="check-deposit-form"
      style={[
        StyleSheet.absoluteFill,
        { backgroundColor: colors['surface-base'], pointerEvents: isLeaving ? 'none' : 'auto' },
        useSideInsets(),
        style,
      ]}
    >
      <PriorityGlow
        glow="rainbow"
        borderRadius={borderRadii['rounded-lg']}
        backgroundColor="surface-base"
      />
      <ScreenHeader
        left={
          <IconButton
            type="cross"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('MoveMoneyForm.close')}
            trackingName="CheckDepositFormCloseButton"
            disabled={isLocked}
            onPress={() => void cancel()}
          />
        }
        middle={<HeaderTitle>{title}</HeaderTitle>}
      />
      {business.status === 'failed' ? (
        <NetworkError
          error={business.error}
          isRetrying={business.isRetrying}
          onRefresh={business.retry}
        />
      ) : (
        <FormContent {...props} form={form} />
      )}
    </Animated.View>
  );
}

const toPreviewImage = (captured: CapturedImage | undefined) =>
  captured && { originalUrl: toFileUrl(captured.image) };

function FormContent({
  capturedImages,
  form,
}: CheckDepositFormProps & { form: CheckDepositFormState }) {
  const [i18n] = useI18n(checkDepositFormStrings);
  const { spacing } = useValtrioTheme();
  const { bottom } = useSafeAreaInsets();
  const [editor, setEditor] = useState<'amount' | 'note'>();
  const closeEditor = () => setEditor(undefined);
  // A screen reader or a hardware keyboard can press a field whatever `pointerEvents` says.
  const edit = (field: 'amount' | 'note') => {
    if (!form.isSubmitting) setEditor(field);
  };
  const { frontImage, backImage } = getTypedCapturedImages(capturedImages);

  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      // Otherwise the first press in the windows for the amount and the description, which are children of this
      // view, would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{
        flexGrow: 1,
        paddingBottom: Math.max(bottom, spacing['400']),
        // While the check is being submitted, no field looks pressed either. Android ignores this in `style`.
        pointerEvents: form.isSubmitting ? 'none' : 'auto',
      }}
    >
      <Amount form={form} onEdit={() => edit('amount')} />
      <Box paddingHorizontal="400">
        <CheckDepositImagePreview
          testID="check-deposit-form-images"
          frontImageTestID="check-deposit-form-front-image"
          backImageTestID="check-deposit-form-back-image"
          frontImage={toPreviewImage(frontImage ?? capturedImages[0])}
          backImage={toPreviewImage(backImage ?? capturedImages[1])}
          uploading={form.isUploading}
          uploadingLabel={i18n.translate('CheckDepositForm.uploadingImages')}
          cameraButton={{
            accessibilityLabel: i18n.translate('CheckDepositForm.retakeImagesAccessibilityLabel'),
            testID: 'check-deposit-form-retake-images-button',
            trackingName: 'CheckDepositFormRetakeImagesButton',
            disabled: form.isSubmitting || form.isRetaking,
            onPress: () => void form.retakeImages(),
          }}
        />
        <CheckDepositSelectSection
          bankAccounts={form.bankAccounts}
          isSubmitting={form.isSubmitting}
          description={form.note}
          onEditNote={() => edit('note')}
          selectedDestinationSelection={form.destination}
          onSelectedDestinationChange={form.setDestination}
        />
      </Box>
      <Box flexGrow={1} justifyContent="flex-end" paddingTop="400" paddingHorizontal="400">
        <Button
          emphasis="high"
          size="large"
          trackingName="CheckDepositFormConfirmButton"
          disabled={!form.canConfirm}
          loading={form.isSending}
          debouncesLonger
          // Not returned: the button would show a spinner behind a dialog.
          onPress={() => void form.confirm()}
        >
          {i18n.translate('MoveMoneyForm.confirm')}
        </Button>
      </Box>
      <CheckDepositAmountModal
        visible={editor === 'amount'}
        amount={form.amount}
        maxAmount={form.limits.maxCheckDepositAmount}
        onClose={closeEditor}
        onSave={form.setAmount}
      />
      <MoveMoneyDescriptionModal
        visible={editor === 'note'}
        description={form.note}
        maxLength={100}
        onClose={closeEditor}
        onSave={form.setNote}
      />
    </ScrollView>
  );
}

function Amount({ form, onEdit }: { form: CheckDepositFormState; onEdit: () => void }) {
  const [i18n] = useI18n(checkDepositFormStrings);
  const { displayAmount, limits } = form;
  const editLabel = i18n.translate('CheckDepositForm.editAmountAccessibilityLabel');
  return (
    <Box flexGrow={1} alignItems="center" justifyContent="center" gap="200" padding="400">
      <SinglePressable
        accessibilityLabel={editLabel}
        accessibilityValue={{ text: displayAmount }}
        trackingName="CheckDepositFormEditAmountButton"
        onPress={onEdit}
      >
        <View style={styles.amount}>
          <AmountInputDisplay
            value={displayAmount}
            accessibilityLabel={i18n.translate('CheckDepositForm.amountAccessibilityLabel')}
            testID="check-deposit-form-amount-display"
          />
          <IconButton
            aria-hidden
            // Not a button of its own: the whole amount can be pressed.
            accessibilityRole="none"
            type="edit"
            emphasis="secondary"
            size="small"
            accessibilityLabel={editLabel}
          />
        </View>
      </SinglePressable>
      <Text variant="body" color="text-secondary" textAlign="center">
        {i18n.translate('CheckDepositForm.timing')}
      </Text>
      {limits.amountValidationMessage && (
        <Box testID="check-deposit-form-amount-banner">
          <Banner variant={limits.amountValidationVariant}>{limits.amountValidationMessage}</Banner>
        </Box>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  amount: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    pointerEvents: 'none',
  },
});
