import type { DeviceValue } from '../deviceValue';

export interface Keyboard {
  /** How much of the window's lower end the on-screen keyboard covers; 0 while it is hidden. */
  height: DeviceValue<number>;
  dismiss(): void;
}
export declare const keyboard: Keyboard;
