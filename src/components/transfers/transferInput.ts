import {
  CurrencyCode,
  PayeeType,
  type TransferDeliveryMethodKind,
  type TransferRecipientType,
} from '#core/schema';

export type MoveMoneyAction = 'add' | 'send' | 'transfer';

/** One of the business's own accounts, or a linked account at another bank. */
export interface AccountSelection {
  type: 'ledgoraBankAccount' | 'externalAccount';
  accountId: string;
}
/** A payment method of a recipient. */
export interface RecipientDeliveryMethodSelection {
  type: 'recipientDeliveryMethod';
  recipientId: string;
  deliveryMethodId: string;
  deliveryMethodKind: TransferDeliveryMethodKind;
  /** The digits that were shown when it was selected, in case the bank returns none. */
  accountNumberLast4?: string;
}
/** The result of the recipient sheets and forms: the recipient, and how to pay them. */
export interface RecipientSelectionResult {
  id: string;
  name: string;
  nickname: string | null;
  recipientType: TransferRecipientType;
  deliveryMethodId: string;
  deliveryMethodKind: TransferDeliveryMethodKind;
  /** The last digits; empty if they are missing. */
  accountNumberLast4: string;
}
export type MoveMoneySelection = AccountSelection | RecipientDeliveryMethodSelection;

interface Moved {
  sourceAccountId: string;
  destinationAccountId: string;
  amount: { amount: string; currencyCode: CurrencyCode };
}
/** The details of a confirmed transfer. */
export type TransferInput =
  | (Moved & { type: 'intraLedgoraTransfer' })
  | (Moved & { type: 'outboundTransfer'; destinationType: PayeeType; description?: string })
  | (Moved & { type: 'inboundTransfer'; description?: string });
export type TransferType = TransferInput['type'];

export function getTransferType(
  action: MoveMoneyAction,
  source?: MoveMoneySelection | null,
  destination?: MoveMoneySelection | null,
): TransferType | undefined {
  if (action === 'add') return 'inboundTransfer';
  if (action === 'send') return 'outboundTransfer';
  if (!source || !destination) return undefined;
  const isToLedgora = destination.type === 'ledgoraBankAccount';
  if (source.type === 'externalAccount' && isToLedgora) return 'inboundTransfer';
  return source.type === 'ledgoraBankAccount' && isToLedgora
    ? 'intraLedgoraTransfer'
    : 'outboundTransfer';
}

interface TransferForm {
  action: MoveMoneyAction;
  /** The amount as it was typed. */
  currentAmount: string;
  decimalSeparator: string;
  sourceSelection?: MoveMoneySelection | null;
  destinationSelection?: MoveMoneySelection | null;
  description?: string;
}

/** Undefined while a side is missing, or if the two sides don't fit together. */
export function getTransferInput({
  action,
  currentAmount,
  decimalSeparator,
  sourceSelection: source,
  destinationSelection: destination,
  description: typedDescription = '',
}: TransferForm): TransferInput | undefined {
  if (!source || !destination || source.type === 'recipientDeliveryMethod') return undefined;
  const type = getTransferType(action, source, destination);
  const amount = {
    amount: currentAmount.replace(decimalSeparator, '.').replace(/\.$/, ''),
    currencyCode: CurrencyCode.Usd,
  };
  const trimmed = typedDescription.trim();
  const description = trimmed ? { description: trimmed } : {};
  const sourceAccountId = source.accountId;
  const isFromLedgora = source.type === 'ledgoraBankAccount';

  if (type === 'outboundTransfer') {
    const payee = payeeOf(destination);
    return isFromLedgora && payee
      ? { type, sourceAccountId, ...payee, amount, ...description }
      : undefined;
  }
  if (!type || destination.type !== 'ledgoraBankAccount') return undefined;
  const destinationAccountId = destination.accountId;
  if (type === 'intraLedgoraTransfer')
    return isFromLedgora ? { type, sourceAccountId, destinationAccountId, amount } : undefined;
  return isFromLedgora
    ? undefined
    : { type, sourceAccountId, destinationAccountId, amount, ...description };
}

function payeeOf(destination: MoveMoneySelection) {
  switch (destination.type) {
    case 'recipientDeliveryMethod':
      return {
        destinationAccountId: destination.deliveryMethodId,
        destinationType: PayeeType.TransferDeliveryMethod,
      };
    case 'externalAccount':
      return {
        destinationAccountId: destination.accountId,
        destinationType: PayeeType.ExternalAccount,
      };
    default:
      return undefined;
  }
}
