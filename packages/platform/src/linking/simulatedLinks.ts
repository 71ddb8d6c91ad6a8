import { createSetting } from '../simulator/setting';

const listeners = new Set<(event: { url: string }) => void>();

export const links = {
  /** What the app gave to the system: addresses, and what it asked for by intent; the latest last. */
  opened: createSetting<readonly string[]>(null, []),
  /** Opens an address of the app's own while it runs, as another app would. */
  follow(url: string) {
    for (const listener of [...listeners]) listener({ url });
  },
  /** The address that started the app; the page's own while there is none. */
  launchedBy: createSetting<string | null>('launchUrl', null),
  listeners,
};
