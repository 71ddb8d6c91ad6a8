import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const notificationSettingsRoute = defineRoute()({
  id: 'ledgora:notification-settings',
  name: 'NotificationSettings',
  component: lazyScreen(() =>
    import('./NotificationSettingsScreen').then((m) => m.NotificationSettingsScreen),
  ),
  navigationType: 'screen',
  path: 'settings/notifications',
  linkable: true,
  title: { en: 'Notifications' },
  metadata: () =>
    import('./notificationSettingsMetadata').then((m) => m.notificationSettingsMetadata),
});
