import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const settingsRoute = defineRoute()({
  id: 'ledgora:settings',
  name: 'Settings',
  component: lazyScreen(() => import('./SettingsScreen').then((m) => m.SettingsScreen)),
  navigationType: 'screen',
  path: 'settings',
  linkable: true,
  title: { en: 'Settings' },
  metadata: () => import('./settingsMetadata').then((m) => m.settingsMetadata),
});
