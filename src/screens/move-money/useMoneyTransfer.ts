import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useRefetchMoneyMovementQueries } from '#api';
import type { ExternalAccount } from '#components/account-select';
import { useAsk } from '#components/dialogs';
import type { AccountSelection, TransferInput } from '#components/transfers';
import { reportACHPull, reportCreateTransfer, useSessionIds } from '#core/reports';
import { type BankFailure, type Outcome, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { moneyTransferStrings } from './strings';
import { usePlaidRelink } from './usePlaidRelink';
import { identityOf, useSendTransfer } from './useSendTransfer';

const PLAID_NEEDS_REAUTH = 'plaid_needs_reauth';

interface TransferError {
  type: 'plaidReauth' | 'userError' | 'network';
  /** The message for the user. */
  message: string;
  /** The error message in reports. */
  reason: string;
}

interface MoneyTransferOptions {
  /** The account at another bank that the money comes from. */
  sourceExternalAccount?: ExternalAccount;
  onSelectSource: (source: AccountSelection) => void;
  /** Reloads balances, limits and recipients. Returns whether that has succeeded. */
  reloadForm: () => Promise<boolean>;
  /** Called with the reloaded data after a refusal, as the recipient may be the reason for it. */
  checkRecipient: () => void;
}

/** Sends a transfer once, however often it is retried, and shows errors. */
export function useMoneyTransfer({
  sourceExternalAccount,
  onSelectSource,
  reloadForm,
  checkRecipient,
}: MoneyTransferOptions) {
  const [i18n] = useI18n(moneyTransferStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, isUnanswered, pay } = useSubmission();
  const { isSending, send } = useSendTransfer();
  const [isLookingAgain, setLookingAgain] = useState(false);
  const refetchMoney = useRefetchMoneyMovementQueries();
  const report = useReportTransfer();
  const ask = useAsk();
  const { relinkingPlaidAccount, showRelinkPromptDialog } = usePlaidRelink({
    account: sourceExternalAccount,
    onSelectSource,
  });

  /** An error that the bank names counts as a failure, even if the answer also has a transfer. */
  function errorIn(failure: BankFailure, type: TransferInput['type']): TransferError {
    const reauth = failure.userErrors.find(({ code }) => code === PLAID_NEEDS_REAUTH);
    const message = (reauth ?? failure.userErrors[0])?.message;
    if (message !== undefined)
      return { type: reauth ? 'plaidReauth' : 'userError', message, reason: message };
    return {
      type: 'network',
      message: i18n.translate('MoveMoneyTransfer.errors.network'),
      reason: logLoss(failure, type),
    };
  }

  async function tellFailure({ type, message }: TransferError, mayBeSent: boolean) {
    const warning = mayBeSent ? `\n${i18n.translate('MoveMoneyTransfer.errors.unclear')}` : '';
    if (type === 'plaidReauth' && sourceExternalAccount) return showRelinkPromptDialog(warning);
    await ask({
      title: i18n.translate(`MoveMoneyTransfer.errors.title${mayBeSent ? 'Unclear' : ''}`),
      body: message + warning,
      actions: [
        {
          answer: 'ok',
          label: i18n.translate('MoveMoneyTransfer.errors.dismiss'),
          variant: 'tertiary',
        },
      ],
    });
  }

  async function transferFunds(input: TransferInput): Promise<Outcome | undefined> {
    if (!tfaEnabled && input.type !== 'intraLedgoraTransfer') {
      tfaSetupAlert();
      return undefined;
    }
    return pay(
      identityOf(input),
      ({ idempotencyKey }) => send(input, idempotencyKey),
      async (answer, isFormOpen) => {
        if (answer.status === 'cancelled') return;
        // The money may have moved, even after a failure.
        void refetchMoney().catch(() => {});
        if (answer.status === 'done') {
          report(input, { transferId: answer.made.id });
          return isFormOpen;
        }

        const reloaded = reloadForm();
        const error = errorIn(answer, input.type);
        report(input, { error });
        // A form that changes behind the dialog would make it ignore a press on "OK".
        await tellFailure(error, answer.status === 'unclear' && !answer.isAccessDenied);
        if (error.type !== 'userError' || input.type !== 'outboundTransfer') return;
        setLookingAgain(true);
        if (await reloaded) checkRecipient();
        setLookingAgain(false);
      },
    );
  }

  return {
    /** True while a request is in flight. */
    isSending: isSending || isLookingAgain,
    /** True from the press until the result has been shown. */
    isSubmitting,
    isUnanswered: (input: TransferInput) => isUnanswered(identityOf(input)),
    relinkingPlaidAccount,
    transferFunds,
  };
}

/**
 * Logs a transfer that failed without a reason from the bank, and returns the message for reports.
 */
function logLoss({ graphQLErrors, error }: BankFailure, type: TransferInput['type']): string {
  const withoutId = graphQLErrors ? 'failed' : 'returned no transfer id';
  const message = error ? 'Exception submitting transfer' : `Transfer mutation ${withoutId}`;
  Observability.logger.error({
    tags: ['useMoneyTransfer', 'transferFunds', type],
    message,
    error: error ?? new Error(message),
    metadata: graphQLErrors && { graphQLErrors },
  });
  if (error instanceof Error) return error.message;
  return graphQLErrors?.map((graphQLError) => graphQLError.message).join(' ') || message;
}

function useReportTransfer() {
  const ids = useSessionIds();
  return (
    input: TransferInput,
    { transferId, error }: { transferId?: string; error?: TransferError },
  ) => {
    const amount = Number.parseFloat(input.amount.amount);
    if (input.type !== 'inboundTransfer')
      return reportCreateTransfer({
        ...ids,
        transferSuccess: !!transferId,
        payeeId: input.destinationAccountId,
        payeeType:
          input.type === 'outboundTransfer' ? input.destinationType : 'ledgora_bank_account',
        amount,
        originatedTransferId: transferId,
        errorMessage: error?.reason,
      });
    // Linking an account again has reports of its own.
    if (error?.type === 'plaidReauth') return;
    reportACHPull({
      ...ids,
      actionSuccess: !!transferId,
      externalAccountId: input.sourceAccountId,
      bankAccountId: input.destinationAccountId,
      amount,
      originatedInboundTransferId: transferId,
      errorMessage: error?.reason,
    });
  };
}
