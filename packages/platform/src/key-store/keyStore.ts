/** Small values that outlive the process, in the clear: preferences, never secrets. */
export interface KeyStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  multiRemove(keys: readonly string[]): Promise<void>;
  getAllKeys(): Promise<string[]>;
  /** Only a simulated phone changes values behind the app's back. */
  subscribe?(key: string, listener: (value: string | null) => void): () => void;
}
export declare const keyStore: KeyStore;
