import { createSetting } from '../simulator/setting';

const listeners = new Set<(event: { url: string }) => void>();

export const links = {
  /** The addresses and intents that the app has passed to the system, the latest last. */
  opened: createSetting<readonly string[]>(null, []),
  /** Opens a link to the app while it runs, as another app would. */
  follow(url: string) {
    for (const listener of [...listeners]) listener({ url });
  },
  /** The link that started the app; null for the page's own address. */
  launchedBy: createSetting<string | null>('launchUrl', null),
  listeners,
};
