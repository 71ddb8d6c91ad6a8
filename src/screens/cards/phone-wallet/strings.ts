import { defineStrings } from '@ledgora/i18n';

export const addToWalletStrings = defineStrings('AddToWalletSheet_g3r7xl', {
  title: 'Add to wallet',
  dismissButton: 'Close',
  provisioningError: 'Something went wrong. Please try again.',
});

export const addToWalletButtonStrings = defineStrings('AddToWalletButton_j1z9cw', {
  addToGoogleWallet: 'Add to Google Wallet',
});
