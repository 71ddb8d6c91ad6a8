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
  useAmountText,
} from '#components/transfers';
import { useSubmission } from '#core/submission';
import type { CheckDepositFormProps } from './CheckDepositForm';
import { checkDepositFormStrings } from './strings';
import { useCheckDepositImages } from './useCheckDepositImages';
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
  const [failedInputs, setFailedInputs] = useState<string>();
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

  // A deposit whose answer was lost may have used up the limit itself: only the bank can tell.
  const inputs = JSON.stringify([captureSessionKey, destination?.accountId, amount, note]);
  const isRetry = inputs === failedInputs;
  const limits = useCheckDepositLimits({
    currentAmount: amount,
    decimalSeparator,
    transferLimits: isRetry ? undefined : (data?.transferLimits ?? undefined),
  });

  const tellFailure = useTellFailure(!isLeaving);
  const images = useCheckDepositImages({
    capturedImages,
    captureSessionKey,
    canUpload: !!data,
    onUploadError: (message) => void tellFailure(message),
  });
  const { loading, submitCheckDeposit } = useCheckDepositSubmit();
  const { isSubmitting, submit } = useSubmission();

  const isComplete =
    !!destination &&
    hasPositiveAmount(amount, decimalSeparator) &&
    note !== '' &&
    !limits.isAmountOverLimit;

  /** Until the new photos are here, the old ones must not be deposited. */
  async function retakeImages() {
    setRetaking(true);
    await onRetakeImages().finally(() => setRetaking(false));
  }

  /** The photos once more, if they have not arrived, and then the deposit. */
  const confirm = () =>
    submit(async () => {
      if (!destination || !isComplete) return undefined;
      const uploaded = await images.ensureUploadedImages();
      if (!uploaded) return undefined;
      const deposit = await submitCheckDeposit({
        ...uploaded,
        checkDepositId,
        bankAccountId: destination.accountId,
        amount: normalizeAmountForSubmit(amount, decimalSeparator),
        description: note,
      });
      if (deposit.error) {
        setFailedInputs(inputs);
        // Until the person has read it, no other page takes its place.
        await tellFailure(deposit.error.message);
      }
      if (!deposit.checkDepositId) return undefined;
      onSubmitSuccess({
        action: 'add',
        amount: displayAmount,
        title: i18n.translate('CheckDepositForm.success.title'),
        subtitle: i18n.translate('CheckDepositForm.success.subtitle'),
        ctaLabel: i18n.translate('CheckDepositForm.success.depositAnother'),
        onCta: onDepositAnother,
        ctaTrackingName: 'CheckDepositSuccessDepositAnotherButton',
      });
      return 'done';
    });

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

/** Says why a check was not deposited; without a reason it was the network. */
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

  return async (message = i18n.translate('CheckDepositForm.errors.network')) => {
    if (!isOpen.current) return;
    await ask({
      title: i18n.translate('CheckDepositForm.errors.title'),
      body: message,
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
