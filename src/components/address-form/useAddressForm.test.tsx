import { KitTestRoot } from '@ledgora/design-kit/testing';
import { act, renderHook } from '@testing-library/react-native';
import { type AddressFormData, useAddressForm } from '.';

const address = { address1: '100 Main St', city: 'Boston', province: 'MA', zip: '02108' };
const open = (initialData?: Partial<AddressFormData>) => {
  const { result } = renderHook(() => useAddressForm(initialData), { wrapper: KitTestRoot });
  const errors = () => {
    const { address1, city, province, zip } = result.current.fields;
    return [address1.error, city.error, province.error, zip.error];
  };
  return { form: result, errors };
};
const none = [undefined, undefined, undefined, undefined];
const required = 'This field is required';

test('a field shows its error only once it has lost focus', async () => {
  const { form, errors } = open({ ...address, zip: '' });
  expect(form.current.canSubmit).toBe(false);
  await act(async () => form.current.fields.zip.onChange('0210'));
  expect([errors(), form.current.canSubmit]).toEqual([none, true]);
  await act(async () => form.current.fields.zip.onBlur());
  expect(errors()[3]).toBe('Enter a valid ZIP code');
  expect(form.current.canSubmit).toBe(false);
  await act(async () => form.current.fields.zip.onChange('02108'));
  expect([errors(), form.current.canSubmit]).toEqual([none, true]);
});

test('an incomplete address is not sent, and a complete one is sent without extra spaces', async () => {
  const { form, errors } = open({ ...address, address1: '  ', address2: ' ', province: 'ma ' });
  const onValid = jest.fn();
  await act(async () => form.current.submit(onValid));
  expect(errors()).toEqual([required, undefined, undefined, undefined]);
  expect(onValid).not.toHaveBeenCalled();
  // A busy phone reports the last key and the press together.
  await act(async () => {
    form.current.fields.address1.onChange(' 100 Main St');
    form.current.submit(onValid);
  });
  expect(onValid).toHaveBeenCalledWith({ ...address, address2: '' });
});

test.each([
  ['02108-1234', true],
  [' 02108 ', true],
  ['02108-123', false],
  ['02108 1234', false],
  ['02108\n1', false],
])('the ZIP code "%s" is accepted: %s', async (zip, isTaken) => {
  const { form } = open({ ...address, zip });
  const onValid = jest.fn();
  await act(async () => form.current.submit(onValid));
  expect(onValid).toHaveBeenCalledTimes(isTaken ? 1 : 0);
});

test.each([
  ['Texas', 'TX'],
  [' maine ', 'ME'],
  ['Me', 'ME'],
  ['Washington, D.C.', 'DC'],
  ['District of Columbia', 'DC'],
  ['Te', undefined],
  ['Ontario', undefined],
  ['12', undefined],
])('the state "%s" is sent as %s', async (typed, code) => {
  const { form, errors } = open(address);
  const onValid = jest.fn();
  await act(async () => form.current.fields.province.onChange(typed));
  await act(async () => form.current.submit(onValid));
  expect(onValid.mock.calls).toEqual(code ? [[{ ...address, address2: '', province: code }]] : []);

  // When the field loses focus, it shows the state's code or an error.
  await act(async () => form.current.fields.province.onBlur());
  expect(form.current.fields.province.value).toBe(code ?? typed);
  expect(errors()[2]).toBe(code ? undefined : 'Select a state');
});
