export interface Linking {
  /**
   * Hands an address to the system; rejects when no app can open it. There is no asking before: a phone
   * speaks only of apps that the manifest names.
   */
  openURL(url: string): Promise<void>;
  /** The address that started the app. */
  getInitialURL(): Promise<string | null>;
  /** This app's page in the system's settings. */
  openSettings(): Promise<void>;
  sendIntent(action: string, extras?: IntentExtra[]): Promise<void>;
  /** Tells of each address of the app's own that is opened while it runs. */
  addEventListener(type: 'url', listener: (event: { url: string }) => void): { remove(): void };
  listenerCount(type: 'url'): number;
  removeAllListeners(type: 'url'): void;
}

export interface IntentExtra {
  key: string;
  value: string | number | boolean;
}
export declare const linking: Linking;
