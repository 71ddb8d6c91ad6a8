import { defineStrings } from '@ledgora/i18n';

export const accountStrings = defineStrings('useBankAccountDisplayName_wuj9xy', {
  primaryAccountNickname: 'Main',
  unnamedAccount: 'Account',
  unnamedBank: 'Bank account',
});

/** The texts of an account's page, including the parts of it that other layers render. */
export const accountContentStrings = defineStrings('AccountContent_h5r2mq', {
  card: {
    replacementShipped: 'Replacement card on the way',
    replacementDelivered: 'Activate your replacement card',
    shipPhysicalCard: 'Ship physical card',
  },
  back: 'Back',
  balance: 'The balance is {amount}',
  chart: {
    title: 'Last 30 days',
    summary: 'Balance of the last 30 days, between {lowest} and {highest}',
    reload: 'Reload chart data',
  },
  accountNumber: 'Account number',
  routingNumber: 'Routing number',
  earningsRate: 'Earnings rate',
  pendingFunds: 'Pending funds',
  cards: 'Cards',
  recentTransactions: 'Recent transactions',
});
