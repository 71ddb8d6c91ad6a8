import { defineStrings } from '@ledgora/i18n';

export const settingsStrings = defineStrings('SettingsScreen_icbaep', {
  Settings: {
    screenName: 'Settings',
    internalLinks: {
      transferLimit: 'Transfer limit',
      linkedAccounts: 'Linked accounts',
      recipients: 'Recipients',
      notifications: 'Notifications',
      enableBiometrics: 'Enable {biometricType} login',
      internal: 'Internal tools',
    },
    logout: 'Log out',
  },
});
