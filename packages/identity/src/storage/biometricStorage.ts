import { onceSeenFor, type Prompt, secureStore } from '@ledgora/platform';
import { BiometricStorageError } from '../errors';
import { getBiometricIdentityKey, type IdentityStorage } from './identityStorage';
import type { KeychainPadding } from './keychainPadding';

export interface BiometricOptions {
  /** The texts of the system's prompt, read each time it opens. */
  prompt: Prompt;
}

/** Stores values that only the phone's owner can read. */
export class BiometricStorage implements IdentityStorage {
  constructor(
    private readonly options: () => BiometricOptions | undefined,
    private readonly padding: KeychainPadding,
  ) {}

  isBiometrySupported = async (): Promise<boolean> =>
    (await secureStore.supportedBiometryType()) !== null;

  async getItem(key: string): Promise<string> {
    if (!(await this.isBiometrySupported()))
      throw new BiometricStorageError('notSupported', 'read');
    // While another app is in front, the phone doesn't show the prompt, never answers, and blocks its secure storage.
    await new Promise<void>((inFront) => onceSeenFor(0, inFront));
    const item = await secureStore.read(getBiometricIdentityKey(key), {
      accessControl: 'anyBiometry',
      prompt: this.options()?.prompt,
    });
    return item
      ? this.padding.removePaddingAndControlCharactersToWorkaroundPixelBug(item.secret)
      : '';
  }

  async setItem(key: string, value: string) {
    if (!(await this.isBiometrySupported()))
      throw new BiometricStorageError('notSupported', 'write');
    return secureStore.write({
      service: getBiometricIdentityKey(key),
      userName: key,
      secret: this.padding.padValueToAESBlockSizeLengthToWorkaroundPixelBug(value),
      accessControl: 'anyBiometry',
      accessibility: 'whenPasscodeSetThisDeviceOnly',
      prompt: this.options()?.prompt,
      securityLevel: await secureStore.securityLevel(),
      storageKind: 'RSA',
    });
  }

  removeItem = (key: string): Promise<boolean> => secureStore.reset(getBiometricIdentityKey(key));
}
