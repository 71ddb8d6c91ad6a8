import type { RouteMetadata } from '#core/navigation';

export const notificationSettingsMetadata: RouteMetadata = {
  search: {
    description:
      'Toggle push notifications for declined-card events (spending-limit declines and ATM-withdrawal declines), or open OS settings to grant notification permission.',
    terms: [
      'notifications',
      'push notifications',
      'alerts',
      'card alerts',
      'declined transactions',
    ],
    tasks: [
      'turn off push notifications',
      'manage declined-purchase alerts',
      'manage ATM withdrawal alerts',
      'grant notification permission',
    ],
    category: 'settings',
  },
};
