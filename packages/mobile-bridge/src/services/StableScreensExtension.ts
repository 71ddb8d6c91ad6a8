import { signal } from '@preact/signals-core';
import type { StableScreens, StableScreensMembers } from '../types/members';

/** Screens of the app that a page may ask for. */
export class StableScreensExtension {
  extend(): StableScreensMembers & { dispose(): void } {
    const canPresent = signal<StableScreens['canPresent'] | undefined>(undefined);
    const present = signal<StableScreens['present'] | undefined>(undefined);
    return {
      stableScreens: { canPresent, present },
      dispose() {
        canPresent.value = undefined;
        present.value = undefined;
      },
    };
  }
}
