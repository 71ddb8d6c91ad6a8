import * as Keychain from 'react-native-keychain';
import type { SecureItem } from './secureStore';
import { secureStore } from './secureStore.android';

/** Like the library: RSA only protects short texts, and reading them asks for the phone's owner. */
const mockSafe = {
  items: new Map<string, { username: string; password: string; storage: string }>(),
  questions: 0,
  /** What happens to the next text that RSA protects. */
  result: 'kept' as 'kept' | 'refused' | 'unanswered',
};
jest.mock('react-native-keychain', () => ({
  ACCESSIBLE: {},
  ACCESS_CONTROL: { BIOMETRY_ANY: 'BiometryAny' },
  STORAGE_TYPE: { RSA: 'KeystoreRSAECB' },
  async setGenericPassword(
    username: string,
    password: string,
    { service, storage = 'KeystoreAESGCM_NoAuth' }: { service: string; storage?: string },
  ) {
    if (storage === 'KeystoreRSAECB' && mockSafe.result === 'refused') return false;
    if (storage === 'KeystoreRSAECB' && mockSafe.result === 'unanswered')
      return new Promise(() => {});
    if (storage === 'KeystoreRSAECB' && password.length > 245) throw new Error('Too long');
    mockSafe.items.set(service, { username, password, storage });
    return { service, storage };
  },
  getGenericPassword: jest.fn(async ({ service }: { service: string }) => {
    const found = mockSafe.items.get(service);
    if (found?.storage === 'KeystoreRSAECB') mockSafe.questions += 1;
    return found ?? false;
  }),
  async resetGenericPassword({ service }: { service: string }) {
    mockSafe.items.delete(service);
    return true;
  },
}));

beforeEach(() => {
  mockSafe.items.clear();
  mockSafe.questions = 0;
  mockSafe.result = 'kept';
});

test.each([
  ['E_BIOMETRIC_TIMEOUT', 'E_TIMEOUT_ERROR'],
  ['E_INTERNAL_ERROR', 'E_CRYPTO_FAILED'],
  ['E_STORAGE_ACCESS_ERROR', 'E_KEYSTORE_ACCESS_ERROR'],
  ['E_AUTH_CANCELED', 'E_AUTH_CANCELED'],
])("the phone's failure %s is known to the app as %s", async (code, known) => {
  const failure = Object.assign(new Error('It failed'), { code });
  const read = jest.mocked(Keychain.getGenericPassword);
  read.mockRejectedValueOnce(failure).mockRejectedValueOnce(failure);
  await expect(secureStore.read('account')).rejects.toMatchObject({
    message: 'It failed',
    code: known,
  });
});

const protectedItem = (secret: string): SecureItem => ({
  service: 'tokens',
  userName: 'tokens',
  secret,
  accessibility: 'whenPasscodeSetThisDeviceOnly',
  accessControl: 'anyBiometry',
  storageKind: 'RSA',
});
const readProtected = async () => {
  const found = await secureStore.read('tokens', { accessControl: 'anyBiometry' });
  return found ? found.secret : undefined;
};

test("a long text is protected, and only reading it asks for the phone's owner", async () => {
  const texts = ['é'.repeat(5000), 'b'.repeat(3000)];
  for (const text of texts) expect(await secureStore.write(protectedItem(text))).toBeTruthy();
  expect(mockSafe.questions).toBe(0);
  expect(await readProtected()).toBe(texts[1]);
  expect(mockSafe.questions).toBe(1);
  expect(JSON.stringify([...mockSafe.items])).not.toContain('b'.repeat(20));

  await secureStore.reset('tokens');
  expect(mockSafe.items.size).toBe(0);
});

test.each([
  ['that is closed while it protects a text', 'unanswered'],
  ['whose text the phone does not take', 'refused'],
] as const)('an app %s finds the former one', async (_what, result) => {
  await secureStore.write(protectedItem('former'));
  mockSafe.result = result;
  void secureStore.write(protectedItem('new'));
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(await readProtected()).toBe('former');

  mockSafe.result = 'kept';
  await secureStore.write(protectedItem('newer'));
  expect(await readProtected()).toBe('newer');
});

test('a key store that fails for a moment neither loses a login nor asks for its owner twice', async () => {
  const busy = new Error('Busy');
  jest.spyOn(Keychain, 'setGenericPassword').mockRejectedValueOnce(busy);
  await secureStore.write(protectedItem('new'));
  const read = jest.mocked(Keychain.getGenericPassword);
  read.mockRejectedValueOnce(busy);
  expect(await secureStore.read('tokens')).toBeTruthy();

  read.mockRejectedValueOnce(busy);
  await expect(readProtected()).rejects.toThrow('Busy');
  expect(await readProtected()).toBe('new');
});

test('items that older versions of the app protected can still be read', async () => {
  const password = '[{"sub":"1","refreshToken":"a"}]';
  mockSafe.items.set('tokens', { username: 'tokens', password, storage: 'KeystoreRSAECB' });
  expect(await readProtected()).toBe(password);
});
