import { useI18n } from '@ledgora/i18n';
import { formatAccountNumber } from '#components/accounts';
import { TransferDeliveryMethodKind } from '#core/schema';
import { recipientsStrings } from './strings';

interface Method {
  id: string;
  kind: TransferDeliveryMethodKind;
  accountNumberLast4?: string | null;
}

/** Whether the app can pay by this method. International wires aren't supported. */
export const isSelectable = (
  { kind, accountNumberLast4 }: Method,
  areWiresSelectable: boolean,
): boolean =>
  !!accountNumberLast4 &&
  (kind === TransferDeliveryMethodKind.UsAch ||
    (areWiresSelectable && kind === TransferDeliveryMethodKind.UsDomesticWire));

/** The payment methods that the app supports, the last used one first. */
export function getSelectableDeliveryMethods<M extends Method>(
  methods: readonly M[],
  lastUsedId: string | undefined,
  areWiresSelectable: boolean,
): M[] {
  const selectable = methods.filter((method) => isSelectable(method, areWiresSelectable));
  const isLastUsed = ({ id }: M) => id === lastUsedId;
  return [...selectable.filter(isLastUsed), ...selectable.filter((method) => !isLastUsed(method))];
}

/** "ACH transfer ·· 5518" */
export function useDeliveryMethodTitle() {
  const [i18n] = useI18n(recipientsStrings);
  return ({ kind, accountNumberLast4 }: Omit<Method, 'id'>) =>
    i18n.translate(kind === TransferDeliveryMethodKind.UsAch ? 'achTransfer' : 'wireTransfer', {
      formattedAccountNumberLast4: formatAccountNumber(accountNumberLast4) ?? '',
    });
}
