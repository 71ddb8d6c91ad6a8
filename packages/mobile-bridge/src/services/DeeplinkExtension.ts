import { signal } from '@preact/signals-core';
import type { DeeplinkHandler, DeeplinkMembers } from '../types/members';

export class DeeplinkExtension {
  extend(): DeeplinkMembers & { dispose(): void } {
    const globalDeeplinkHandler = signal<DeeplinkHandler[] | undefined>(undefined);
    const screenDeeplinkHandler = signal<DeeplinkHandler[] | undefined>(undefined);
    return {
      globalDeeplinkHandler,
      screenDeeplinkHandler,
      dispose() {
        globalDeeplinkHandler.value = [];
        screenDeeplinkHandler.value = [];
      },
    };
  }
}
