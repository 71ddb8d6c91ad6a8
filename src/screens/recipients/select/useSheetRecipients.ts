import { useOnNetworkBack } from '@ledgora/platform';
import type { GetSelectRecipientSheetQuery, TransferRecipientFragment } from '#api';
import { useGetSelectRecipientSheetQuery } from '#api/banking/recipients';
import { type ScreenData, useScreenData } from '#components/screen-data';
import { getSelectableDeliveryMethods } from '../deliveryMethods';
import { useWireAvailability } from '../useWireAvailability';

/** A recipient with the methods that they can be paid by now. */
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
      // Without the flag there is no way to give them a method here.
      .filter(({ deliveryMethods }) => domesticUSWireFlagEnabled || deliveryMethods.length > 0);

  const query = useGetSelectRecipientSheetQuery({
    fetchPolicy: 'cache-and-network',
    errorPolicy: 'all',
  });
  // An empty list beside an error doesn't say that there is nobody to pay. The error takes its place,
  // and no toast has to tell of it.
  const isEmpty = !!query.data && pick(query.data)?.length === 0;
  const error = isEmpty ? query.error : undefined;
  const state = useScreenData(error ? { ...query, error: undefined } : query, pick);
  const retry = () =>
    query.refetch().then(
      () => {},
      () => {},
    );
  useOnNetworkBack(() => {
    if (error) void retry();
  });
  return error ? { status: 'failed', error, retry, isRetrying: false } : state;
}
