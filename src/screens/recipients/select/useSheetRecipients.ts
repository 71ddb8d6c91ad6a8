import type { TransferRecipientFragment } from '#api';
import { getSelectableDeliveryMethods } from '../deliveryMethods';
import { useWireAvailability } from '../useWireAvailability';

/** The recipients with the methods that they can be paid by now. */
export function useSheetRecipients(recipients: readonly TransferRecipientFragment[]) {
  const { domesticUSWireFlagEnabled, domesticWireDeliveryMethodEnabled } = useWireAvailability();
  return (
    recipients
      .map((recipient) => ({
        ...recipient,
        deliveryMethods: getSelectableDeliveryMethods(
          recipient.deliveryMethods,
          recipient.lastUsedDeliveryMethod?.id,
          domesticWireDeliveryMethodEnabled,
        ),
      }))
      // Without the flag there is no way to give them a method here.
      .filter(({ deliveryMethods }) => domesticUSWireFlagEnabled || deliveryMethods.length > 0)
  );
}
export type SheetRecipient = ReturnType<typeof useSheetRecipients>[number];
