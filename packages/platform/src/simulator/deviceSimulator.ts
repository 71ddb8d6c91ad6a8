/**
 * What a person or a test may change about the phone that the browser and Jest stand in for:
 * `deviceSimulator.network.set('off')`, `deviceSimulator.backButton.press()`. A browser test finds
 * it as `globalThis.deviceSimulator`. Each facility owns its settings, in a file `simulated….ts`
 * beside it. A real phone has none.
 */
export type DeviceSimulator = typeof import('./deviceSimulator.web').deviceSimulator;
export declare const deviceSimulator: DeviceSimulator;
