import { defineStrings } from '@ledgora/i18n';

export const walletStrings = defineStrings('WalletScreen_w3n8qc', {
  title: 'Wallet',
  noAccounts: 'No accounts to show',
  cards: 'Cards',
  showCards: 'Show all cards',
});
