import type { RouteMetadata } from '#core/navigation';

export const settingsMetadata: RouteMetadata = {
  search: {
    description:
      'Account-level settings hub: notifications, biometrics, linked accounts, recipients, transfer limits, and sign-out.',
    terms: ['settings', 'preferences', 'account', 'sign out', 'logout', 'biometrics', 'face id'],
    tasks: [
      'open settings',
      'sign out',
      'change notification preferences',
      'manage linked accounts',
      'change biometric login',
    ],
    category: 'settings',
  },
};
