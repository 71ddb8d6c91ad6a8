import type { GetSelectRecipientSheetQuery, TransferRecipientFragment } from '#api';
import { useGetSelectRecipientSheetQuery } from '#api/banking/recipients';
import { type ScreenData, useScreenData } from '#components/screen-data';
import { getSelectableDeliveryMethods } from '../deliveryMethods';
import { useWireAvailability } from '../useWireAvailability';

/** A recipient with the payment methods that are available now. */
export type SheetRecipient = TransferRecipientFragment;

export function useSheetRecipients(): ScreenData<SheetRecipient[]> {
  const { domesticUSWireFlagEnabled, domesticWireDeliveryMethodEnabled } = useWireAvailability();
  const pick = ({ business }: GetSelectRecipientSheetQuery) =>
    business?.transferRecipients
      .map((recipient) => ({
        ...recipient,
        deliveryMethods: getSelectableDeliveryMethods(
          recipient.deliveryMethods,
          recipient.lastUsedDeliveryMethod?.id,
          domesticWireDeliveryMethodEnabled,
        ),
      }))
      // Without the flag no payment method can be added here, so recipients without one are left
      // out.
      .filter(({ deliveryMethods }) => domesticUSWireFlagEnabled || deliveryMethods.length > 0);

  const query = useGetSelectRecipientSheetQuery({
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  // An empty list with an error doesn't mean that there are no recipients.
  const isUnknown = !!query.error && !!query.data && pick(query.data)?.length === 0;
  return useScreenData(isUnknown ? { ...query, data: undefined } : query, pick);
}
