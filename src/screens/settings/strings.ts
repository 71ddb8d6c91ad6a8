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

export const settingsInfoStrings = defineStrings('SettingsInfoScreen_af6tfg', {
  SettingsInfo: {
    title: 'About',
    close: 'Close',
    termsOfService: 'Terms of Service',
    accountAgreement: 'Account agreement',
    fundaraAccountAgreement: 'Fundara account agreement',
    cardAgreement: 'Card agreement',
    earningsRateTerms: 'Earnings rate terms',
    openSourceAttribution: 'Open source attribution',
    version: 'Version {buildIdentifier}',
  },
});

export const notificationSettingsStrings = defineStrings('NotificationSettingsScreen_9v7tlo', {
  title: 'Notifications',
  back: 'Back',
  notificationsOff: 'Notifications are turned off',
  notificationsOffHint:
    'Turn on push notifications to receive alerts on card spend, ATM withdrawals, and more.',
  turnOnNotifications: 'Turn on notifications',
  genericError: 'There was a problem. Please try again later.',
  spendLimit: {
    title: 'Spending limit reached',
    subtitle:
      'Get notified when a purchase is declined because it exceeds your daily spending limit',
  },
  withdrawalLimit: {
    title: 'Withdrawal limit reached',
    subtitle: 'Get notified when a withdrawal is declined because it exceeds your daily ATM limit',
  },
});

export const transferLimitsStrings = defineStrings('TransferLimitsScreen_k8ynp8', {
  TransferLimits: {
    title: 'Transfer limits',
    dailyLimit: 'Daily limit',
    ofLimit: 'of {limit}',
  },
});
