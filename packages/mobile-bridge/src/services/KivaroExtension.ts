import { signal } from '@preact/signals-core';
import { assignWithRetainRelease } from '../rpc/retain';
import type { KivaroLaunch, KivaroMembers } from '../types/members';

/** What a page hands over so that the app can talk to the assistant in it. */
export class KivaroExtension {
  extend(): KivaroMembers & { dispose(): void } {
    const kivaro = signal<unknown>(undefined);
    const kivaroCommandManager = signal<unknown>(undefined);
    const kivaroLaunch = signal<KivaroLaunch | undefined>(undefined);
    return {
      kivaro,
      setKivaro: (next) => assignWithRetainRelease(kivaro, next),
      kivaroCommandManager,
      setKivaroCommandManager: (next) => assignWithRetainRelease(kivaroCommandManager, next),
      kivaroLaunch,
      setKivaroLaunch(launch) {
        kivaroLaunch.value = launch;
      },
      dispose() {
        kivaro.value = undefined;
        kivaroLaunch.value = undefined;
      },
    };
  }
}
