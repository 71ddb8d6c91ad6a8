import type { DeviceValue } from '../deviceValue';
import type { TextInputInstance } from '../textInputInstance';

export interface Keyboard {
  /**
   * The height of the part of the window that the on-screen keyboard covers; 0 while it is hidden.
   */
  height: DeviceValue<number>;
  /** Opens the keyboard for a field that the app has focused. A browser's own needs no call. */
  open(field: TextInputInstance): void;
  dismiss(): void;
}
export declare const keyboard: Keyboard;
