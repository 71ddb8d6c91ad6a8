import type { BiometryType } from '../biometry/simulatedBiometry';

export interface Prompt {
  title: string;
  subtitle: string;
  cancel: string;
}

export interface SecureItem {
  service: string;
  userName: string;
  secret: string;
  accessibility:
    | 'afterFirstUnlock'
    | 'afterFirstUnlockThisDeviceOnly'
    | 'whenPasscodeSetThisDeviceOnly';
  /** Only the phone's owner can read the item back. */
  accessControl?: 'anyBiometry';
  prompt?: Prompt;
  securityLevel?: string;
  storageKind?: 'RSA';
}

/**
 * The phone's own secure storage. Errors have one of the codes E_TIMEOUT_ERROR, E_CRYPTO_FAILED and
 * E_KEYSTORE_ACCESS_ERROR.
 */
export interface SecureStore {
  write(item: SecureItem): Promise<{ service: string; storage: string } | false>;
  /** With access control it first asks for the phone's owner. */
  read(
    service: string,
    options?: { accessControl?: 'anyBiometry'; prompt?: Prompt },
  ): Promise<{ userName: string; secret: string; storage: string } | false>;
  reset(service: string): Promise<boolean>;
  supportedBiometryType(): Promise<BiometryType | null>;
  securityLevel(): Promise<string | undefined>;
  /** Some phones' key stores lose what is stored in them. */
  hasFaultyKeystore(): boolean;
  resetInternetCredentials(server: string): Promise<void>;
}
export declare const secureStore: SecureStore;
