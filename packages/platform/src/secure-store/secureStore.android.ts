import * as Keychain from 'react-native-keychain';
import { inOwnWindow } from '../app-state/ownWindows';
import type { BiometryType } from '../biometry/simulatedBiometry';
import { protect, unprotect } from './protectedItems';
import type { SecureItem, SecureStore } from './secureStore';

const accessibility = {
  afterFirstUnlock: Keychain.ACCESSIBLE.AFTER_FIRST_UNLOCK,
  afterFirstUnlockThisDeviceOnly: Keychain.ACCESSIBLE.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  whenPasscodeSetThisDeviceOnly: Keychain.ACCESSIBLE.WHEN_PASSCODE_SET_THIS_DEVICE_ONLY,
};
const accessControl = { anyBiometry: Keychain.ACCESS_CONTROL.BIOMETRY_ANY };

/** The library's errors, and the codes by which callers know them. */
const codes: Record<string, string> = {
  E_BIOMETRIC_TIMEOUT: 'E_TIMEOUT_ERROR',
  E_INTERNAL_ERROR: 'E_CRYPTO_FAILED',
  E_STORAGE_ACCESS_ERROR: 'E_KEYSTORE_ACCESS_ERROR',
};

async function named<T>(result: Promise<T>): Promise<T> {
  try {
    return await result;
  } catch (cause) {
    const { message, code = '' } = cause as Error & { code?: string };
    throw Object.assign(new Error(message, { cause }), { code: codes[code] ?? code });
  }
}

/** Some phones' key stores fail now and then. Without a second attempt, that could cost the user their login. */
const twice = <T>(run: () => Promise<T>) => run().catch(run);

const write = (item: SecureItem) =>
  twice(() =>
    Keychain.setGenericPassword(item.userName, item.secret, {
      service: item.service,
      accessible: accessibility[item.accessibility],
      accessControl: item.accessControl && accessControl[item.accessControl],
      authenticationPrompt: item.prompt,
      securityLevel: item.securityLevel as Keychain.SECURITY_LEVEL | undefined,
      storage: item.storageKind && Keychain.STORAGE_TYPE.RSA,
    }),
  );
const readOpen = (service: string) => twice(() => Keychain.getGenericPassword({ service }));

/** Holds the encrypted texts of a protected item. Reading it doesn't ask for the phone's owner. */
const textsOf = (service: string) => `${service}.Texts`;
const encryptedTextsOf = (service: string) => ({
  async readText() {
    const found = await readOpen(textsOf(service));
    return found ? found.password : undefined;
  },
  async writeText(secret: string) {
    const item = { service: textsOf(service), userName: 'texts', secret } as const;
    if (!(await write({ ...item, accessibility: 'whenPasscodeSetThisDeviceOnly' })))
      throw new Error('The phone did not keep the text');
  },
});

export const secureStore: SecureStore = {
  write: (item) =>
    named(
      item.accessControl
        ? protect(item.secret, encryptedTextsOf(item.service), (secret) =>
            write({ ...item, secret }),
          )
        : write(item),
    ),
  async read(service, options) {
    const control = options?.accessControl;
    const readProtected = () =>
      Keychain.getGenericPassword({
        service,
        accessControl: control && accessControl[control],
        authenticationPrompt: options?.prompt,
      });
    // The system only asks for a fingerprint if the item is protected.
    const found = await named(control ? inOwnWindow(readProtected) : readOpen(service));
    if (!found) return false;
    const secret = control
      ? await named(unprotect(found.password, encryptedTextsOf(service)))
      : found.password;
    return secret !== undefined && { userName: found.username, secret, storage: found.storage };
  },
  async reset(service) {
    const items = [service, textsOf(service)];
    const results = items.map((one) => named(Keychain.resetGenericPassword({ service: one })));
    await Promise.allSettled(results);
    return (await Promise.all(results)).every(Boolean);
  },
  supportedBiometryType: () =>
    Keychain.getSupportedBiometryType() as unknown as Promise<BiometryType | null>,
  securityLevel: async () => (await Keychain.getSecurityLevel()) ?? undefined,
  hasFaultyKeystore: () => false,
  async resetInternetCredentials(server) {
    await Keychain.resetInternetCredentials({ server });
  },
};
