export { HapticFeedbackNativeModule } from '@ledgora/platform';

/** The codes of the patterns that the phone can play. */
export const HAPTIC_FEEDBACK = {
  Notification: { Success: 0, Error: 1 },
  Selection: 2,
  Scrub: { Tick: 3, Edge: 4 },
  InventoryBarcodeScanned: 5,
} as const;
