import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const settingsInfoRoute = defineRoute()({
  id: 'ledgora:settings-info',
  name: 'SettingsInfo',
  component: lazyScreen(() => import('./SettingsInfoScreen').then((m) => m.SettingsInfoScreen)),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'settings/info',
  linkable: true,
  title: { en: 'About' },
  metadata: () => import('./settingsInfoMetadata').then((m) => m.settingsInfoMetadata),
});
