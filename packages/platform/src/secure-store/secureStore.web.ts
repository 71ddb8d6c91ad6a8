import { appState } from '../app-state/appState';
import { askForOwner } from '../biometry/askForOwner';
import { biometry } from '../biometry/simulatedBiometry';
import type { SecureStore } from './secureStore';
import { secureStoreFailure } from './simulatedSecureStore';
import { openVault } from './vault';

interface Stored {
  userName: string;
  secret: string;
  storage: string;
  accessControl?: 'anyBiometry';
}

/**
 * Throws the error that the simulator has set for this operation, or returns true for "refused".
 */
function fails(operation: 'read' | 'write' | 'reset', service: string): boolean {
  const failure = secureStoreFailure.get();
  if (!failure?.on.includes(operation)) return false;
  if (failure.services && !failure.services.includes(service)) return false;
  if (failure.with === 'refused') return true;
  throw Object.assign(new Error(`The key store failed: ${failure.with}`), { code: failure.with });
}

export const secureStore: SecureStore = {
  async write({ service, userName, secret, accessControl, storageKind }) {
    if (fails('write', service)) return false;
    const storage = storageKind ?? 'KeystoreAESGCM_NoAuth';
    const stored: Stored = { userName, secret, storage, accessControl };
    await (await openVault()).set(service, JSON.stringify(stored));
    return { service, storage };
  },
  async read(service, options) {
    const isBehind = appState.get() === 'background';
    if (fails('read', service)) return false;
    const text = await (await openVault()).get(service);
    if (!text) return false;
    const { userName, secret, storage, accessControl }: Stored = JSON.parse(text);
    // A phone doesn't show the prompt then. Without an answer, tests notice that the app hasn't waited.
    if (accessControl && isBehind) return new Promise(() => {});
    if (accessControl) await askForOwner(options?.prompt ?? {});
    return { userName, secret, storage };
  },
  async reset(service) {
    if (fails('reset', service)) return false;
    await (await openVault()).delete(service);
    return true;
  },
  supportedBiometryType: async () => biometry.get(),
  securityLevel: async () => 'SECURE_HARDWARE',
  hasFaultyKeystore: () => false,
  resetInternetCredentials: async () => {},
};
