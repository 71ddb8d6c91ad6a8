import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useRefetchMoneyMovementQueries } from '#api';
import type { ExternalAccount } from '#components/account-select';
import { useAsk } from '#components/dialogs';
import type { AccountSelection, TransferInput } from '#components/transfers';
import { useBusiness } from '#core/business';
import { isUserAuthCancelled } from '#core/errors';
import { reportACHPull, reportCreateTransfer, useSessionIds } from '#core/reports';
import { type Outcome, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { moneyTransferStrings } from './strings';
import { usePlaidRelink } from './usePlaidRelink';
import { identityOf, type TransferAnswer, useSendTransfer } from './useSendTransfer';

const PLAID_NEEDS_REAUTH = 'plaid_needs_reauth';

export interface TransferError {
  type: 'plaidReauth' | 'userError' | 'network';
  message: string;
  code?: string;
}
/** Holds neither when nothing was sent, or when the person gave up proving who they are. */
export interface TransferResult {
  transferId?: string;
  error?: TransferError;
}
interface Attempt extends TransferResult {
  outcome: Outcome;
  /** What went wrong, for reports. */
  errorMessage?: string;
}

interface MoneyTransferOptions {
  /** The account at another bank from which money is to come. */
  sourceExternalAccount?: ExternalAccount;
  onSelectSource: (source: AccountSelection) => void;
  isLinked: (accountId: string) => Promise<boolean>;
  /** The recipient may be the reason why a transfer was refused. */
  refetchTransferForm: () => Promise<void>;
}

/** Sends a transfer once, however often it is tried, and tells the person what went wrong. */
export function useMoneyTransfer({
  sourceExternalAccount,
  onSelectSource,
  isLinked,
  refetchTransferForm,
}: MoneyTransferOptions) {
  const [i18n] = useI18n(moneyTransferStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, pay } = useSubmission();
  const send = useSendTransfer();
  const refetchMoney = useRefetchMoneyMovementQueries();
  const report = useReportTransfer();
  const ask = useAsk();
  const { relinkingPlaidAccount, showRelinkPromptDialog } = usePlaidRelink({
    account: sourceExternalAccount,
    onSelectSource,
    isLinked,
  });

  async function attempt(input: TransferInput, idempotencyKey: string): Promise<Attempt> {
    const tags = ['useMoneyTransfer', 'transferFunds', input.type];
    const lost = (errorMessage: string): Attempt => ({
      outcome: 'unknown',
      error: { type: 'network', message: i18n.translate('MoveMoneyTransfer.errors.network') },
      errorMessage,
    });
    try {
      const answer = await send(input, idempotencyKey);
      const refusal = refusalIn(answer);
      if (refusal) return refusal;
      const { transferId, graphQLErrors } = answer;
      if (transferId) return { outcome: 'done', transferId };
      const message = graphQLErrors
        ? 'Transfer mutation failed'
        : 'Transfer mutation returned no transfer id';
      Observability.logger.error({
        tags,
        message,
        metadata: graphQLErrors && { graphQLErrors },
      });
      return lost(graphQLErrors?.map((error) => error.message).join(' ') || message);
    } catch (thrown) {
      if (isUserAuthCancelled(thrown)) return { outcome: 'unknown' };
      const message = 'Exception submitting transfer';
      const error = thrown instanceof Error ? thrown : new Error(message);
      Observability.logger.error({ tags, message, error });
      return lost(error.message);
    }
  }

  async function tellFailure({ type, message }: TransferError) {
    if (type === 'plaidReauth' && sourceExternalAccount) return showRelinkPromptDialog();
    await ask({
      title: i18n.translate('MoveMoneyTransfer.errors.title'),
      body: message,
      actions: [
        {
          answer: 'ok',
          label: i18n.translate('MoveMoneyTransfer.errors.dismiss'),
          variant: 'tertiary',
        },
      ],
    });
  }

  async function transferFunds(input: TransferInput): Promise<TransferResult> {
    if (!tfaEnabled && input.type !== 'intraLedgoraTransfer') {
      tfaSetupAlert();
      return {};
    }
    let result: TransferResult = {};
    await pay(identityOf(input), async ({ idempotencyKey }) => {
      const { outcome, errorMessage, ...answer } = await attempt(input, idempotencyKey);
      const { transferId, error } = answer;
      result = answer;
      if (!transferId && !error) return outcome;

      report(input, answer, errorMessage);
      // Without an answer the money may have moved all the same.
      if (outcome !== 'refused') void refetchMoney().catch(() => {});
      // Until the person has read it, no other page takes its place.
      const told = error && tellFailure(error);
      if (error?.type === 'userError' && input.type === 'outboundTransfer')
        await refetchTransferForm().catch(() => {});
      await told;
      return outcome;
    });
    return result;
  }

  return {
    /** From the press until everything about it has been said. */
    isSubmitting,
    relinkingPlaidAccount,
    transferFunds,
  };
}

/** An answer that names a reason counts as a failure, even beside a transfer. */
function refusalIn({ userErrors, transferId }: TransferAnswer): Attempt | undefined {
  const reauth = userErrors.find(({ code }) => code === PLAID_NEEDS_REAUTH);
  const [first] = userErrors;
  const userError = reauth ?? first;
  if (!userError) return undefined;
  const { message, code } = userError;
  return {
    outcome: transferId ? 'unknown' : 'refused',
    error: { type: reauth ? 'plaidReauth' : 'userError', message, code: code ?? undefined },
  };
}

function useReportTransfer() {
  const { shopId, businessId } = useBusiness();
  const session = { ...useSessionIds(), shopId, businessId };

  return (
    input: TransferInput,
    { transferId, error }: TransferResult,
    errorMessage = error?.message,
  ) => {
    const amount = Number.parseFloat(input.amount.amount);
    if (input.type !== 'inboundTransfer')
      return reportCreateTransfer({
        ...session,
        transferSuccess: !!transferId,
        payeeId: input.destinationAccountId,
        payeeType:
          input.type === 'outboundTransfer' ? input.destinationType : 'ledgora_bank_account',
        amount,
        originatedTransferId: transferId,
        errorMessage,
      });
    // The renewal of the link has reports of its own.
    if (error?.type === 'plaidReauth') return;
    reportACHPull({
      ...session,
      actionSuccess: !!transferId,
      externalAccountId: input.sourceAccountId,
      bankAccountId: input.destinationAccountId,
      amount,
      originatedInboundTransferId: transferId,
      errorMessage,
    });
  };
}
