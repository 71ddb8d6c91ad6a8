import { TransferDeliveryMethodKind } from '#core/schema';
import {
  DEFAULT_RECIPIENT_FORM_DATA,
  getLocalValidationErrors,
  getUserErrorField,
  hasBlockingFormErrors,
  type RecipientFormData,
} from './recipientForm';

const copy = {
  nameRequiredError: 'no name',
  routingNumberRequiredError: 'no routing number',
  routingNumberFormatError: 'odd routing number',
  accountNumberRequiredError: 'no account number',
  accountNumberFormatError: 'odd account number',
  recipientAddressRequiredError: 'missing',
  recipientAddressZipInvalidError: 'odd ZIP code',
};
const wire: RecipientFormData = {
  ...DEFAULT_RECIPIENT_FORM_DATA,
  name: 'Ada Pruitt',
  routingNumber: '129000020',
  accountNumber: '20081146',
  deliveryMethod: TransferDeliveryMethodKind.UsDomesticWire,
  address1: '88 Marginal Way',
  city: 'Boston',
  province: 'MA',
  zip: '02128',
};

test.each<[Partial<RecipientFormData>, object]>([
  [{}, {}],
  [{ name: '  ' }, { name: 'no name' }],
  [{ routingNumber: '' }, { routingNumber: 'no routing number' }],
  [{ routingNumber: '12900002' }, { routingNumber: 'odd routing number' }],
  [{ routingNumber: ' 129000020 ' }, {}],
  [{ accountNumber: '' }, { accountNumber: 'no account number' }],
  [{ accountNumber: '2008 1146-7' }, {}],
  [{ accountNumber: 'No. 20081146' }, { accountNumber: 'odd account number' }],
  [{ accountNumber: '123456789012345678901' }, { accountNumber: 'odd account number' }],
  [
    { address1: ' ', zip: '0212' },
    { address1: 'missing', zip: 'odd ZIP code' },
  ],
  [{ address1: '', zip: '', deliveryMethod: TransferDeliveryMethodKind.UsAch }, {}],
])('with %j the form reports %j', (changes, found) => {
  // A missing text counts as empty.
  expect(getLocalValidationErrors({ ...wire, ...changes }, copy, true)).toEqual(found);
});

test('a wrong address matters only while a wire can be sent', () => {
  const errors = { city: 'unknown city' };
  expect(hasBlockingFormErrors(errors, wire, true)).toBe(true);
  expect(hasBlockingFormErrors(errors, wire, false)).toBe(false);
  expect(hasBlockingFormErrors({ nickname: 'rude' }, wire, false)).toBe(true);
});

test.each([
  [['input', 'address', 'zip'], 'zip'],
  [['input', 'account_number'], 'accountNumber'],
  [['input', 'name', 'length'], 'name'],
  [['input', 'kind'], undefined],
  [null, undefined],
])('the bank’s error about %j is shown at the field "%s"', (path, field) => {
  expect(getUserErrorField(path)).toBe(field);
});
