import type { FetchResult } from '@apollo/client';
import {
  useInboundTransferMutation,
  useIntraLedgoraTransferMutation,
  useOutboundTransferMutation,
} from '#api/banking/moveMoney';
import type { TransferInput } from '#components/transfers';

const DEFAULT_DESCRIPTION = 'Vendrix';
const keepErrors = { errorPolicy: 'all' } as const;

interface UserError {
  code: string | null;
  message: string;
}
/** What the bank has said, whatever kind of transfer it was about. */
export interface TransferAnswer {
  transferId?: string;
  userErrors: readonly UserError[];
  graphQLErrors?: FetchResult['errors'];
}

/** Hands a transfer to the bank by the mutation that its kind has. */
export function useSendTransfer() {
  const [sendIntra] = useIntraLedgoraTransferMutation(keepErrors);
  const [sendOutbound] = useOutboundTransferMutation(keepErrors);
  const [sendInbound] = useInboundTransferMutation(keepErrors);

  return async (transfer: TransferInput, idempotencyKey: string): Promise<TransferAnswer> => {
    const { sourceAccountId, destinationAccountId, amount } = transfer;
    const description = ('description' in transfer && transfer.description) || DEFAULT_DESCRIPTION;
    const common = { amount, description, idempotencyKey };

    switch (transfer.type) {
      case 'intraLedgoraTransfer': {
        const { data, errors } = await sendIntra({
          variables: {
            input: {
              ...common,
              sourceBankAccountId: sourceAccountId,
              destinationBankAccountId: destinationAccountId,
            },
          },
        });
        const payload = data?.createIntraLedgoraTransfer;
        return answerOf(payload?.originatedTransfer, payload?.userErrors, errors);
      }
      case 'outboundTransfer': {
        const { data, errors } = await sendOutbound({
          variables: {
            input: {
              ...common,
              bankAccountId: sourceAccountId,
              payeeId: destinationAccountId,
              payeeType: transfer.destinationType,
            },
          },
        });
        const payload = data?.createOriginatedTransfer;
        return answerOf(payload?.originatedTransfer, payload?.userErrors, errors);
      }
      case 'inboundTransfer': {
        const { data, errors } = await sendInbound({
          variables: {
            input: {
              ...common,
              externalAccountId: sourceAccountId,
              bankAccountId: destinationAccountId,
              agreedToDebitMandate: true,
            },
          },
        });
        const payload = data?.createOriginatedInboundTransfer;
        return answerOf(payload?.originatedInboundTransfer, payload?.userErrors, errors);
      }
    }
  };
}

const answerOf = (
  transfer: { id: string } | null | undefined,
  userErrors: readonly UserError[] | undefined,
  graphQLErrors: FetchResult['errors'],
): TransferAnswer => ({
  transferId: transfer?.id,
  userErrors: userErrors ?? [],
  graphQLErrors: graphQLErrors?.length ? graphQLErrors : undefined,
});

/**
 * What makes a transfer this one and no other. 12.5 and 12.50 are the same amount: whoever types it
 * anew after a lost answer must not pay twice.
 */
export const identityOf = ({ amount, ...transfer }: TransferInput) => ({
  type: transfer.type,
  from: transfer.sourceAccountId,
  to: transfer.destinationAccountId,
  cents: Math.round(Number(amount.amount) * 100),
  description: ('description' in transfer && transfer.description) || DEFAULT_DESCRIPTION,
});
