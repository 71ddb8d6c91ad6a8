import { useCurrency } from '@ledgora/design-kit';
import { numberFormat, useDeviceValue } from '@ledgora/platform';
import { useMemo, useState } from 'react';
import { useGetMoveMoneyFormQuery } from '#api/banking/moveMoney';
import { isLinkedAccount } from '#components/accounts';
import { useScreenData } from '#components/screen-data';
import {
  type AccountSelection,
  appendAmountInput,
  deleteAmountInput,
  formatAmountForDisplay,
  getAmountInputCeiling,
  getTransferInput,
  hasPositiveAmount,
  type MoveMoneyAction,
  type MoveMoneySelection,
  parseAmountInput,
  resolveMoveMoneyTiming,
  useAmountText,
} from '#components/transfers';
import { isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { useReloading } from '#core/submission';
import { findPayee, type Recipient } from './payee';
import { useHandlers } from './useHandlers';
import { useMoneyTransfer } from './useMoneyTransfer';
import { useTransferLimits } from './useTransferLimits';

const noRecipients: readonly Recipient[] = [];

/** The state of a transfer from the first digit to the bank's answer. */
export function useTransferForm(action: MoveMoneyAction) {
  const [chosenSource, setSource] = useState<AccountSelection>();
  const [chosenDestination, setDestination] = useState<MoveMoneySelection>();
  const [description, setDescription] = useState('');
  const [progress, setProgress] = useState<'editing' | 'loading' | 'loaded' | 'review'>('editing');

  const { formatCurrency, formatMoney } = useCurrency();
  const decimalSeparator = useDeviceValue(numberFormat).decimalSeparator || '.';
  const [currentAmount, setAmount] = useAmountText(decimalSeparator);
  const { features } = useBusiness();

  const query = useGetMoveMoneyFormQuery({
    variables: { includeTransferRecipients: action === 'send' },
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  const business = useScreenData(query, (answer) => answer.business);
  const data = business.status === 'ready' ? business.data : undefined;
  const bankAccounts = data?.bankAccounts ?? [];
  const externalAccounts = useMemo(
    // Null if the bank couldn't read them. The business's own accounts can be used all the same.
    () => data?.externalAccounts?.filter(isLinkedAccount) ?? [],
    [data?.externalAccounts],
  );
  const recipients = data?.transferRecipients ?? noRecipients;

  const mainId = bankAccounts.find(({ primary }) => primary)?.id;
  const main = useMemo(
    () => (mainId ? ({ type: 'ledgoraBankAccount', accountId: mainId } as const) : undefined),
    [mainId],
  );
  const source = chosenSource ?? (action === 'add' ? undefined : main);
  const destination = chosenDestination ?? (action === 'add' ? main : undefined);

  const payee = useMemo(
    () =>
      destination?.type === 'recipientDeliveryMethod'
        ? findPayee(recipients, destination)
        : undefined,
    [recipients, destination],
  );
  const fee = Number(payee?.fee?.amount ?? 0);
  const feeAmount = Number.isFinite(fee) && fee > 0 ? fee : 0;

  /** What the bank couldn't read is shown as it was before. Only the bank can refuse an amount by its present state. */
  const isOutdated = (...part: (string | number)[]) => {
    const { networkError, graphQLErrors = [] } = query.error ?? {};
    return (
      !!networkError ||
      graphQLErrors.some(({ path }) =>
        part.every((key, depth) => (path?.[depth + 1] ?? key) === key),
      )
    );
  };
  const limits = useTransferLimits({
    action,
    bankAccounts: bankAccounts.filter((_account, index) => !isOutdated('bankAccounts', index)),
    currentAmount,
    decimalSeparator,
    feeAmount,
    selectedSourceSelection: source,
    selectedDestinationSelection: destination,
    transferLimits: (!isOutdated('transferLimits') && data?.transferLimits) || [],
  });

  // A selected account or recipient may have been deleted at the bank since.
  const isKnown = (selection: MoveMoneySelection) => {
    if (selection.type === 'recipientDeliveryMethod') return !!findPayee(recipients, selection);
    const accounts = selection.type === 'ledgoraBankAccount' ? bankAccounts : externalAccounts;
    return accounts.some(({ id }) => id === selection.accountId);
  };
  const canMove = hasPositiveAmount(currentAmount, decimalSeparator);
  const transferInput =
    canMove && source && destination && isKnown(source) && isKnown(destination)
      ? getTransferInput({
          action,
          currentAmount,
          decimalSeparator,
          sourceSelection: source,
          destinationSelection: destination,
          description,
        })
      : undefined;

  const sendDeliveryMethodKind =
    chosenDestination?.type === 'recipientDeliveryMethod'
      ? chosenDestination.deliveryMethodKind
      : undefined;
  /** Computed when called: a cut-off may have passed since the last render. */
  const resolveTiming = () =>
    resolveMoveMoneyTiming({
      action,
      transferInput,
      sendDeliveryMethodKind,
      achSameDayOutboundEnabled: isBusinessFeatureEnabled(features, 'ACH_SAME_DAY_OUTBOUND'),
    });

  /** An attempt that failed may have used up the balance or a limit. */
  const { reload, isUpToDate } = useReloading(async () => {
    const { data: answer } = await query.refetch();
    if (!answer?.business) throw new Error('The business of a transfer could not be loaded');
  });

  /** After a refusal: the recipient's payment method may no longer exist. */
  function checkRecipient() {
    const known = query.observable.getCurrentResult().data?.business?.transferRecipients;
    if (chosenDestination?.type !== 'recipientDeliveryMethod' || !known) return;
    if (!findPayee(known, chosenDestination)) {
      setDescription('');
      setDestination(undefined);
    }
    setProgress('editing');
  }
  const transfer = useMoneyTransfer({
    sourceExternalAccount: externalAccounts.find(({ id }) => id === chosenSource?.accountId),
    onSelectSource: setSource,
    reloadForm: reload,
    checkRecipient,
  });

  // The lost attempt may have used up the balance or a limit itself, so only the bank can check a
  // retry.
  const isRetry = !!transferInput && transfer.isUnanswered(transferInput);
  const amountProblem = isRetry ? undefined : limits.amountValidationError;
  if (progress === 'loaded') setProgress(transferInput && !amountProblem ? 'review' : 'editing');
  const stage = progress === 'review' ? 'review' : 'editing';

  /**
   * Fixes the reviewed accounts, so that a later change of the primary account doesn't change the
   * transfer.
   */
  function hold() {
    setSource(source);
    setDestination(destination);
  }

  /** An account or a recipient that the user has just added may be missing from the form's data. */
  const loadNews = () => void query.refetch().catch(() => {});

  const handlers = useHandlers({
    typeAmount(key: string) {
      const ceiling = getAmountInputCeiling(limits.maxTransferAmount);
      // Two keys may be pressed before the next render.
      setAmount((amount) => {
        const typed = appendAmountInput(amount, key, decimalSeparator);
        return parseAmountInput(typed, decimalSeparator) <= ceiling ? typed : amount;
      });
    },
    deleteDigit: () => setAmount(deleteAmountInput),
    selectSource(selection: AccountSelection) {
      setSource(selection);
      if (!isKnown(selection)) loadNews();
    },
    selectDestination(selection: MoveMoneySelection) {
      setDescription('');
      setDestination(selection);
      if (!isKnown(selection)) loadNews();
    },
  });

  return {
    ...handlers,
    business,
    bankAccounts,
    externalAccounts,
    source,
    destination,
    payee,
    description,
    stage,
    limits: isRetry ? { maxTransferAmount: limits.maxTransferAmount } : limits,
    transferInput,
    sendDeliveryMethodKind,
    resolveTiming,
    transfer,
    displayAmount: formatAmountForDisplay(
      formatCurrency,
      currentAmount,
      decimalSeparator,
      stage === 'review',
    ),
    feeText:
      payee?.fee && feeAmount > 0
        ? formatMoney(payee.fee, Number.isInteger(feeAmount) ? 0 : 2)
        : undefined,
    /**
     * After a failed attempt the review waits for the new balance and limits. If they can't be
     * loaded, the bank decides.
     */
    isLoadingLimits: progress === 'loading',
    async review() {
      hold();
      const news = isUpToDate();
      if (news !== true) {
        setProgress('loading');
        await news;
      }
      setProgress('loaded');
    },
    edit: () => setProgress('editing'),
    setDescription,
  };
}

export type TransferForm = ReturnType<typeof useTransferForm>;
