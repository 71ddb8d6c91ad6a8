import * as Keychain from 'react-native-keychain';
import { secureStore } from './secureStore.android';

jest.mock('react-native-keychain', () => ({
  ACCESSIBLE: {},
  ACCESS_CONTROL: {},
  getGenericPassword: jest.fn(),
}));

test.each([
  ['E_BIOMETRIC_TIMEOUT', 'E_TIMEOUT_ERROR'],
  ['E_INTERNAL_ERROR', 'E_CRYPTO_FAILED'],
  ['E_STORAGE_ACCESS_ERROR', 'E_KEYSTORE_ACCESS_ERROR'],
  ['E_AUTH_CANCELED', 'E_AUTH_CANCELED'],
])("the phone's failure %s is known to the app as %s", async (code, known) => {
  const failure = Object.assign(new Error('It failed'), { code });
  jest.mocked(Keychain.getGenericPassword).mockRejectedValue(failure);
  await expect(secureStore.read('account')).rejects.toMatchObject({
    message: 'It failed',
    code: known,
  });
});
