import { defineStrings } from '@ledgora/i18n';

export const providerStrings = defineStrings('AppProviders_m3q7ye', {
  ErrorBoundary: {
    title: 'Something went wrong',
    description: 'Your money is safe. Log in again to continue.',
    tryAgain: 'Try again',
  },
  RequiredUpgrade: {
    title: 'Time for an update',
    description:
      'This version of Ledgora can no longer be used. Update it to get back to your accounts.',
    action: 'Update',
  },
});
