import type { TextInputInstance } from '@ledgora/platform';
import { act, renderHook } from '@testing-library/react-native';
import { TransferDeliveryMethodKind } from '#core/schema';
import { DEFAULT_RECIPIENT_FORM_DATA } from './recipientForm';
import { useRecipientFormState } from './useRecipientFormState';

const mockToast = jest.fn();
jest.mock('#components/toasts', () => ({
  useShowToast: () => ({ showErrorToast: mockToast }),
}));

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

test('an error without a field is shown as a toast, and the form can be submitted again', async () => {
  const { result } = await renderHook(() =>
    useRecipientFormState({
      isSubmitting: false,
      copy,
      domesticWireDeliveryMethodEnabled: true,
      initialFormData: {
        ...DEFAULT_RECIPIENT_FORM_DATA,
        name: 'Ada Pruitt',
        routingNumber: '129000020',
        accountNumber: '1146',
      },
    }),
  );
  result.current.inputs.set('accountNumber', { focus() {} } as TextInputInstance);
  const refuse = (field: string, message: string) =>
    act(async () => result.current.applyUserErrors([{ field: ['input', field], message }]));

  await refuse('recipientType', 'Only companies can be paid so.');
  expect(mockToast).toHaveBeenCalledWith('Only companies can be paid so.');
  expect(result.current.canSubmit).toBe(true);

  await refuse('accountNumber', 'This account is closed.');
  expect(mockToast).toHaveBeenCalledTimes(1);
  expect(result.current.errors.accountNumber).toBe('This account is closed.');
  expect(result.current.canSubmit).toBe(false);
});
