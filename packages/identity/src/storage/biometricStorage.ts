import { appState, onceSeenFor, type Prompt, secureStore } from '@ledgora/platform';
import { BiometricStorageError } from '../errors';
import { getBiometricIdentityKey, type IdentityStorage } from './identityStorage';
import type { KeychainPadding } from './keychainPadding';

export interface BiometricOptions {
  /** The texts of the system's prompt, read each time it opens. */
  prompt: Prompt;
}

/** The phone may report that it has closed the prompt before the app knows that it was left. */
const LEAVING_MS = 500;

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
    let wasLeft = false;
    const unsubscribe = appState.subscribe((state) => {
      wasLeft ||= state === 'background';
    });
    const read = async () => {
      // While another app is in front, the phone doesn't show the prompt.
      await new Promise<void>((inFront) => onceSeenFor(0, inFront));
      wasLeft = false;
      return secureStore.read(getBiometricIdentityKey(key), {
        accessControl: 'anyBiometry',
        prompt: this.options()?.prompt,
      });
    };
    const item = await read()
      .catch(async (error) => {
        await new Promise((resolve) => setTimeout(resolve, LEAVING_MS));
        // The user hasn't refused, so the prompt opens again on return.
        if (wasLeft) return read();
        throw error;
      })
      .finally(unsubscribe);
    return item
      ? this.padding.removePaddingAndControlCharactersToWorkaroundPixelBug(item.secret)
      : '';
  }

  /** Also works while the phone can't recognise a face, since a camera is open. */
  async setItem(key: string, value: string) {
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
