import type {
  SensitiveDeliveryMethodCredentials,
  TransferDeliveryMethod,
  TransferRecipient,
} from '../api.generated';
import type { DeliveryMethod, Recipient } from '../BankBusiness';
import { dollars, transferFees } from '../money';
import { toAddress } from './toAddress';

export const feeOf = ({ kind }: DeliveryMethod) => transferFees[kind];

export const toDeliveryMethod = (method: DeliveryMethod): TransferDeliveryMethod => ({
  id: method.id,
  kind: method.kind,
  accountNumberLast4: method.accountNumber.slice(-4),
  fee: dollars(feeOf(method)),
  address: method.address && toAddress(method.address),
});

export function toRecipient(recipient: Recipient): TransferRecipient {
  const lastUsed = recipient.methods.find(({ id }) => id === recipient.lastUsedMethodId);
  return {
    id: recipient.id,
    name: recipient.name,
    nickname: recipient.nickname,
    recipientType: recipient.type,
    deliveryMethods: recipient.methods.map(toDeliveryMethod),
    lastUsedDeliveryMethod: lastUsed && toDeliveryMethod(lastUsed),
  };
}

export const toCredentials = ({
  kind,
  accountNumber,
  routingNumber,
}: DeliveryMethod): SensitiveDeliveryMethodCredentials => ({
  __typename:
    kind === 'US_ACH' ? 'SensitiveUSACHCredentials' : 'SensitiveUSDomesticWireCredentials',
  accountNumber,
  routingNumber,
});
