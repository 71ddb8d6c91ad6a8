import { useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { numberFormat, useDeviceValue } from '@ledgora/platform';
import { useEffect, useRef, useState } from 'react';
import { useGetMoveMoneyFormQuery } from '#api/banking/moveMoney';
import { useAsk } from '#components/dialogs';
import { useScreenData } from '#components/screen-data';
import {
  type AccountSelection,
  formatAmountForDisplay,
  hasPositiveAmount,
  parseAmountInput,
  useAmountText,
} from '#components/transfers';
import { useSubmission } from '#core/submission';
import type { CheckDepositFormProps } from './CheckDepositForm';
import { checkDepositFormStrings } from './strings';
import { type UploadedImages, useCheckDepositImages } from './useCheckDepositImages';
import { useCheckDepositLimits } from './useCheckDepositLimits';
import { useCheckDepositSubmit } from './useCheckDepositSubmit';

/** The state of a check deposit, from the photos to the bank's answer. */
export function useCheckDepositForm({
  capturedImages,
  captureSessionKey,
  checkDepositId,
  onDepositAnother,
  onRetakeImages,
  onSubmitSuccess,
  isLeaving,
}: CheckDepositFormProps) {
  const [i18n] = useI18n(checkDepositFormStrings);
  const [note, setNote] = useState('');
  const [chosen, setDestination] = useState<AccountSelection>();
  const [isRetaking, setRetaking] = useState(false);
  /** The inputs that the user confirmed last, and the photos they belonged to. */
  const [confirmed, setConfirmed] = useState<{ inputs: object; cents: number; photos: string }>();
  const { formatCurrency } = useCurrency();
  const decimalSeparator = useDeviceValue(numberFormat).decimalSeparator || '.';
  const [amount, setAmount] = useAmountText(decimalSeparator);
  const displayAmount = formatAmountForDisplay(formatCurrency, amount, decimalSeparator, true);

  const business = useScreenData(
    useGetMoveMoneyFormQuery({
      variables: { includeTransferRecipients: false },
      fetchPolicy: 'cache-and-network',
      errorPolicy: 'all',
    }),
    (answer) => answer.business,
  );
  const data = business.status === 'ready' ? business.data : undefined;
  const bankAccounts = data?.bankAccounts ?? [];
  const account = bankAccounts.find(({ id, primary }) =>
    chosen ? id === chosen.accountId : primary,
  );
  const destination: AccountSelection | undefined = account && {
    type: 'ledgoraBankAccount',
    accountId: account.id,
  };

  const { isSubmitting, isUnanswered, pay, correct, forget } = useSubmission();
  const cents = Math.round(parseAmountInput(amount, decimalSeparator) * 100);
  // If the app is killed before the result was read, the same inputs identify the check.
  const inputs = { check: checkDepositId ?? { cents, to: account?.id, note: note.trim() } };
  // New photos with another amount mean another check. With the same amount it may be the same
  // check.
  const isNextCheck =
    !!confirmed &&
    !checkDepositId &&
    confirmed.photos !== captureSessionKey &&
    confirmed.cents !== cents;
  const mayBeDeposited = !!confirmed && !isNextCheck && isUnanswered(confirmed.inputs);
  const limits = useCheckDepositLimits({
    currentAmount: amount,
    decimalSeparator,
    transferLimits: mayBeDeposited ? undefined : (data?.transferLimits ?? undefined),
  });

  const tellFailure = useTellFailure(!isLeaving);
  const images = useCheckDepositImages({
    capturedImages,
    captureSessionKey,
    canUpload: !!data,
    onUploadError: (message) => void tellFailure(message),
  });
  const { loading, submitCheckDeposit } = useCheckDepositSubmit();

  const isComplete =
    !!destination &&
    hasPositiveAmount(amount, decimalSeparator) &&
    note !== '' &&
    !limits.isAmountOverLimit;

  /** While new photos are being taken, the check can't be deposited with the old ones. */
  async function retakeImages() {
    setRetaking(true);
    const photos = await onRetakeImages().finally(() => setRetaking(false));
    // The new photos may show another check. A deposit without an answer is remembered all the
    // same.
    if (!photos || !confirmed || checkDepositId || isUnanswered(confirmed.inputs)) return;
    await forget(confirmed.inputs);
    setConfirmed(undefined);
  }

  /** Uploads the photos if that hasn't succeeded yet, then deposits the check. */
  async function confirm() {
    if (!destination || !isComplete) return;
    // Another amount or account is a correction of the same check.
    if (confirmed && !isNextCheck) await correct(confirmed.inputs, inputs);
    setConfirmed({ inputs, cents, photos: captureSessionKey });
    // A retry sends the same photos.
    let uploaded: UploadedImages | undefined;
    await pay(
      inputs,
      async ({ idempotencyKey }) => {
        uploaded ??= await images.ensureUploadedImages();
        // `useCheckDepositImages` has shown the reason.
        if (!uploaded) return { status: 'cancelled' };
        const deposit = {
          ...uploaded,
          checkDepositId,
          bankAccountId: destination.accountId,
          amount: normalizeAmountForSubmit(amount, decimalSeparator),
          description: note.trim(),
        };
        return submitCheckDeposit(deposit, idempotencyKey);
      },
      (answer, isFormOpen) => {
        if (answer.status === 'cancelled') return;
        if (answer.status !== 'done')
          return tellFailure(
            answer.userErrors[0]?.message || undefined,
            answer.status === 'unclear' && !answer.isAccessDenied,
          );
        if (!isFormOpen) return false;
        // An earlier attempt may have succeeded with another amount than the user has typed now.
        const deposited = Number(answer.made.amount.amount);
        onSubmitSuccess({
          action: 'add',
          amount:
            Math.round(deposited * 100) === cents
              ? displayAmount
              : formatAmountForDisplay(formatCurrency, String(deposited), '.', true),
          title: i18n.translate('CheckDepositForm.success.title'),
          subtitle: i18n.translate('CheckDepositForm.success.subtitle'),
          ctaLabel: i18n.translate('CheckDepositForm.success.depositAnother'),
          onCta: onDepositAnother,
          ctaTrackingName: 'CheckDepositSuccessDepositAnotherButton',
        });
      },
    );
  }

  return {
    business,
    bankAccounts,
    amount,
    setAmount,
    displayAmount,
    note,
    setNote,
    destination,
    setDestination,
    limits,
    isUploading: images.isUploading,
    /** True while the bank's answer is awaited. */
    isSending: loading,
    isSubmitting,
    isRetaking,
    retakeImages,
    canConfirm:
      isComplete &&
      !isRetaking &&
      !loading &&
      !images.isUploading &&
      (images.hasValidUpload || images.hasUploadFailed),
    confirm,
  };
}

export type CheckDepositFormState = ReturnType<typeof useCheckDepositForm>;

/** The bank expects a decimal point, whatever the phone's separator is. */
export const normalizeAmountForSubmit = (amount: string, decimalSeparator: string) =>
  amount.replace(decimalSeparator, '.').replace(/\.$/, '');

/**
 * Tells the user why a check was not deposited, or that it may have been. The default message is a
 * network error.
 */
function useTellFailure(isFormOpen: boolean) {
  const [i18n] = useI18n(checkDepositFormStrings);
  const ask = useAsk();
  const isOpen = useRef(isFormOpen);
  useEffect(() => {
    isOpen.current = isFormOpen;
    return () => {
      isOpen.current = false;
    };
  }, [isFormOpen]);

  return async (
    message = i18n.translate('CheckDepositForm.errors.network'),
    mayBeDeposited = false,
  ) => {
    if (!isOpen.current) return;
    await ask({
      title: i18n.translate(`CheckDepositForm.errors.title${mayBeDeposited ? 'Unclear' : ''}`),
      body: mayBeDeposited
        ? `${message}\n${i18n.translate('CheckDepositForm.errors.unclear')}`
        : message,
      actions: [
        {
          answer: 'ok',
          label: i18n.translate('CheckDepositForm.errors.dismiss'),
          variant: 'tertiary',
          trackingName: 'CheckDepositFormSubmitErrorDismissButton',
        },
      ],
    });
  };
}
