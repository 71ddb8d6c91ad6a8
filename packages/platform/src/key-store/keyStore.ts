/** Stores small values permanently and unencrypted: preferences, never secrets. */
export interface KeyStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  multiRemove(keys: readonly string[]): Promise<void>;
  getAllKeys(): Promise<string[]>;
  /** Only needed on a simulated phone, where a value can change without the app. */
  subscribe?(key: string, listener: (value: string | null) => void): () => void;
}
export declare const keyStore: KeyStore;
