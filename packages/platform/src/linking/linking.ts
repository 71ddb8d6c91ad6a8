export interface Linking {
  /**
   * Opens an address with another app; rejects if there is none. The app can't ask beforehand,
   * since a phone only tells about apps that the manifest names.
   */
  openURL(url: string): Promise<void>;
  /** The link that started the app. */
  getInitialURL(): Promise<string | null>;
  /** Opens this app's page in the system's settings. */
  openSettings(): Promise<void>;
  sendIntent(action: string, extras?: IntentExtra[]): Promise<void>;
  /** Calls back for each link to the app that is opened while it runs. */
  addEventListener(type: 'url', listener: (event: { url: string }) => void): { remove(): void };
  listenerCount(type: 'url'): number;
  removeAllListeners(type: 'url'): void;
}

export interface IntentExtra {
  key: string;
  value: string | number | boolean;
}
export declare const linking: Linking;
