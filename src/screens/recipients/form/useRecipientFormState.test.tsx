import { act, renderHook } from '@testing-library/react-native';
import { TransferDeliveryMethodKind } from '#core/schema';
import { DEFAULT_RECIPIENT_FORM_DATA } from './recipientForm';
import { useRecipientFormState } from './useRecipientFormState';

const { UsAch, UsDomesticWire } = TransferDeliveryMethodKind;
const copy = new Proxy({} as Parameters<typeof useRecipientFormState>[0]['copy'], {
  get: (_, name) => String(name),
});

test.each([
  ['a wire that was chosen just now becomes an ACH transfer', UsAch, UsAch],
  ['a wire that was saved as one stays one', UsDomesticWire, UsDomesticWire],
])('once wires are off, %s', async (_, saved, left) => {
  const { result, rerender } = await renderHook(
    (areWiresOn: boolean) =>
      useRecipientFormState({
        isSubmitting: false,
        copy,
        domesticWireDeliveryMethodEnabled: areWiresOn,
        initialFormData: { ...DEFAULT_RECIPIENT_FORM_DATA, deliveryMethod: saved },
      }),
    { initialProps: true },
  );
  await act(async () => result.current.handleFieldChange('deliveryMethod', UsDomesticWire));
  await rerender(false);
  expect(result.current.formData.deliveryMethod).toBe(left);
});
