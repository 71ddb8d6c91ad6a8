import type { GetMoveMoneyFormQuery } from '#api';
import type {
  RecipientDeliveryMethodSelection,
  RecipientSelectionResult,
} from '#components/transfers';

export type Business = NonNullable<GetMoveMoneyFormQuery['business']>;
export type Recipient = NonNullable<Business['transferRecipients']>[number];

export const toRecipientDeliveryMethodSelection = ({
  id,
  deliveryMethodId,
  deliveryMethodKind,
  accountNumberLast4,
}: RecipientSelectionResult): RecipientDeliveryMethodSelection => ({
  type: 'recipientDeliveryMethod',
  recipientId: id,
  deliveryMethodId,
  deliveryMethodKind,
  accountNumberLast4,
});

/** The selected recipient and payment method, if the bank still has both. */
export function findPayee(
  recipients: readonly Recipient[],
  { recipientId, deliveryMethodId, accountNumberLast4 }: RecipientDeliveryMethodSelection,
) {
  const recipient = recipients.find(({ id }) => id === recipientId);
  const lastUsed = recipient?.lastUsedDeliveryMethod;
  const listed = recipient?.deliveryMethods.find(({ id }) => id === deliveryMethodId);
  const method = listed ?? (lastUsed?.id === deliveryMethodId ? lastUsed : undefined);
  if (!recipient || !method) return undefined;
  return {
    recipient,
    kind: method.kind,
    lastDigits: method.accountNumberLast4 || accountNumberLast4,
    fee: listed?.fee,
  };
}
export type Payee = NonNullable<ReturnType<typeof findPayee>>;
