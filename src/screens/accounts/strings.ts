import { defineStrings } from '@ledgora/i18n';

export const earningsRateStrings = defineStrings('EarningsRateInfo_m3k8fs', {
  title: 'Earnings rate',
  close: 'Close',
  whatItIs:
    'The money in your Ledgora accounts earns rewards. The earnings rate says how much in a year.',
  howItChanges:
    'The rate can change. Each reward in your timeline shows the rates that it was worked out with.',
  terms: 'Earnings rate terms',
});

export const pendingFundsStrings = defineStrings('PendingFunds_r6w2kx', {
  title: 'Pending funds',
  close: 'Close',
  empty: 'No pending funds',
  bankTransfer: 'Bank transfer',
  cashDeposit: 'Cash deposit',
  checkDeposit: 'Check deposit',
});
