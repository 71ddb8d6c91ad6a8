import type { DeviceValue } from '../deviceValue';

export type AppStateName = 'active' | 'background' | 'inactive';

export interface AppState extends DeviceValue<AppStateName> {
  /** The app's window has the focus again, for example after the notification shade. */
  onFocus(listener: () => void): () => void;
  /**
   * The system is short of memory: what isn't needed now should go. Phones may never say so; what is
   * large should go in the background as well.
   */
  onMemoryWarning(listener: () => void): () => void;
}
export declare const appState: AppState;
