import { lazy } from 'react';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Settings: undefined;
    }
  }
}

export const settingsRoute = defineRoute()({
  id: 'ledgora:settings',
  name: 'Settings',
  component: lazy(() => import('./SettingsScreen').then((m) => ({ default: m.SettingsScreen }))),
  navigationType: 'screen',
  path: 'settings',
  linkable: true,
  title: { en: 'Settings' },
  metadata: {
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
  },
});
