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

/** What a check deposit is made of, from its photos to the bank's answer. */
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
  /** What was confirmed last, and by which photos. */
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
  // Other photos and another amount are the next check. With the amount kept it may be the same one.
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

  /** Until the new photos are here, the old ones must not be deposited. */
  async function retakeImages() {
    setRetaking(true);
    const photos = await onRetakeImages().finally(() => setRetaking(false));
    // They may show the next check. What has no answer yet is remembered all the same.
    if (!photos || !confirmed || checkDepositId || isUnanswered(confirmed.inputs)) return;
    await forget(confirmed.inputs);
    setConfirmed(undefined);
  }

  /** The photos once more, if they have not arrived, and then the deposit. */
  async function confirm() {
    if (!destination || !isComplete) return;
    // Neither another amount nor another account makes it another check.
    if (confirmed && !isNextCheck) await correct(confirmed.inputs, inputs);
    setConfirmed({ inputs, cents, photos: captureSessionKey });
    // Asked again, the bank gets the same photos.
    let uploaded: UploadedImages | undefined;
    await pay(
      inputs,
      async ({ idempotencyKey }) => {
        uploaded ??= await images.ensureUploadedImages();
        // `useCheckDepositImages` has shown why.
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
        // An earlier attempt may have deposited another amount than the one that is typed now.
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
    /** The bank has been asked, and hasn't answered yet. */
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

/** The bank reads amounts with a point, wherever the phone is. */
export const normalizeAmountForSubmit = (amount: string, decimalSeparator: string) =>
  amount.replace(decimalSeparator, '.').replace(/\.$/, '');

/** Says why a check was not deposited, or may not have been; without a reason it was the network. */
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
