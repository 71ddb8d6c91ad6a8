import { identityModule } from '@ledgora/platform';

/** The host application's encrypted storage, for phones whose secure storage fails. */
export interface NativeFallbackStorage {
  getString(key: string): Promise<string | null>;
  setString(key: string, value: string): Promise<void>;
  removeString(key: string): Promise<void>;
}

export const createNativeFallbackStorage = (module = identityModule): NativeFallbackStorage =>
  module
    ? {
        getString: (key) => module.fallbackStorageGetStringAndroid(key),
        setString: (key, value) => module.fallbackStorageSetStringAndroid(key, value),
        removeString: (key) => module.fallbackStorageRemoveStringAndroid(key),
      }
    : { getString: async () => null, setString: async () => {}, removeString: async () => {} };
