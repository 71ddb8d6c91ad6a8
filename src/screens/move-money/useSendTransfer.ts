import {
  useInboundTransferMutation,
  useIntraLedgoraTransferMutation,
  useOutboundTransferMutation,
} from '#api/banking/moveMoney';
import type { TransferInput } from '#components/transfers';
import { askBank, type BankAnswer } from '#core/submission';

const DEFAULT_DESCRIPTION = 'Vendrix';
const keepErrors = { errorPolicy: 'all' } as const;

/** Sends a transfer with the mutation for its type. */
export function useSendTransfer() {
  const [sendIntra, intra] = useIntraLedgoraTransferMutation(keepErrors);
  const [sendOutbound, outbound] = useOutboundTransferMutation(keepErrors);
  const [sendInbound, inbound] = useInboundTransferMutation(keepErrors);

  function send(
    transfer: TransferInput,
    idempotencyKey: string,
  ): Promise<BankAnswer<{ id: string }>> {
    const { sourceAccountId, destinationAccountId, amount } = transfer;
    const description = ('description' in transfer && transfer.description) || DEFAULT_DESCRIPTION;
    const common = { amount, description, idempotencyKey };

    switch (transfer.type) {
      case 'intraLedgoraTransfer': {
        const input = {
          ...common,
          sourceBankAccountId: sourceAccountId,
          destinationBankAccountId: destinationAccountId,
        };
        return askBank(
          () => sendIntra({ variables: { input } }),
          (answer) => answer.originatedTransfer,
        );
      }
      case 'outboundTransfer': {
        const input = {
          ...common,
          bankAccountId: sourceAccountId,
          payeeId: destinationAccountId,
          payeeType: transfer.destinationType,
        };
        return askBank(
          () => sendOutbound({ variables: { input } }),
          (answer) => answer.originatedTransfer,
        );
      }
      case 'inboundTransfer': {
        const input = {
          ...common,
          externalAccountId: sourceAccountId,
          bankAccountId: destinationAccountId,
          agreedToDebitMandate: true,
        };
        return askBank(
          () => sendInbound({ variables: { input } }),
          (answer) => answer.originatedInboundTransfer,
        );
      }
    }
  }

  return { isSending: intra.loading || outbound.loading || inbound.loading, send };
}

/**
 * Identifies a transfer, so that a retry after a lost answer doesn't pay twice. 12.5 and 12.50 are
 * the same amount, and another description doesn't make another transfer.
 */
export const identityOf = ({
  type,
  sourceAccountId,
  destinationAccountId,
  amount,
}: TransferInput) => ({
  type,
  from: sourceAccountId,
  to: destinationAccountId,
  cents: Math.round(Number(amount.amount) * 100),
});
