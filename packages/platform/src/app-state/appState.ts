import type { DeviceValue } from '../deviceValue';

export type AppStateName = 'active' | 'background' | 'inactive';

export interface AppState extends DeviceValue<AppStateName> {
  /** The app's window has the focus again, for example after the notification shade. */
  onFocus(listener: () => void): () => void;
  /**
   * The system is short of memory, so release what isn't needed now. Phones may never report it:
   * release large things when the app goes to the background, too.
   */
  onMemoryWarning(listener: () => void): () => void;
}
export declare const appState: AppState;
