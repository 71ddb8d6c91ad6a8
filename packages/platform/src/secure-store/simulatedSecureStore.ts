import { createSetting } from '../simulator/setting';

export type SecureStoreFailure =
  | 'E_TIMEOUT_ERROR'
  | 'E_CRYPTO_FAILED'
  | 'E_KEYSTORE_ACCESS_ERROR'
  /** The write says that it didn't happen, without an error. */
  | 'refused';

/** How the phone's secure store fails, and at which operations. */
export const secureStoreFailure = createSetting<{
  on: ('read' | 'write' | 'reset')[];
  with: SecureStoreFailure;
  /** Only items of these services; all when absent. */
  services?: string[];
} | null>(null, null);
