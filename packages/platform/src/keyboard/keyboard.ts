import type { DeviceValue } from '../deviceValue';

export interface Keyboard {
  /**
   * The height of the part of the window that the on-screen keyboard covers; 0 while it is hidden.
   */
  height: DeviceValue<number>;
  dismiss(): void;
}
export declare const keyboard: Keyboard;
