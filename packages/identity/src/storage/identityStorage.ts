/** Where a value was stored. */
export interface StoredItem {
  service: string;
  storage: string;
}

/** Stores texts by key. A missing value is read as an empty text. */
export interface IdentityStorage {
  getItem(key: string): Promise<string>;
  setItem(key: string, value: string): Promise<StoredItem | false>;
  removeItem(key: string): Promise<boolean>;
}

export const getIdentityKey = (key: string) => `Identityv2.${key}`;
export const getBiometricIdentityKey = (key: string) => `Biometric.Identityv2.${key}`;

/** Keeps values until the app closes. */
export class InMemoryStorage implements IdentityStorage {
  constructor(private readonly values = new Map<string, string>()) {}

  async getItem(key: string) {
    return this.values.get(key) ?? '';
  }

  async setItem(key: string, value: string): Promise<false> {
    this.values.set(key, value);
    return false;
  }

  async removeItem(key: string) {
    this.values.delete(key);
    return true;
  }
}
