import { defineStrings } from '@ledgora/i18n';

export const walletCardStrings = defineStrings('WalletCard_k4t9vz', {
  locked: 'Locked',
  onTheWay: 'On the way',
  activate: 'Activate',
  canceled: 'Canceled',
  expired: 'Expired',
  fraudReplacement: 'Replace card',
  expiringSoon: 'Expiring soon',
  deactivated: 'Deactivated',
  physical: 'Physical',
  virtual: 'Virtual',
  cardInfo: '{kindLabel} ·· {last4}',
  cardHolderInfo: '{cardHolderName} ·· {last4}',
  linkedToAccount: 'Linked to {accountName}',
  main: 'Main',
});
