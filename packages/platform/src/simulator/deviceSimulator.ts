/**
 * Controls the phone that the browser and Jest simulate: `deviceSimulator.network.set('off')`,
 * `deviceSimulator.backButton.press()`. In browser tests it is `globalThis.deviceSimulator`. Each
 * facility has its settings in a file `simulated….ts` beside it. A real phone has no simulator.
 */
export type DeviceSimulator = typeof import('./deviceSimulator.web').deviceSimulator;
export declare const deviceSimulator: DeviceSimulator;
