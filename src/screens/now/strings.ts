import { defineStrings } from '@ledgora/i18n';

export const nowStrings = defineStrings('AccountBalance_14gta4u', {
  AccountBalance: {
    balanceAccessibilityLabel: 'Your balance is {amount}',
  },
  AddFundsPill: {
    addFunds: 'Add funds',
    addFundsWithEarnings: 'Add funds · Earns {percent}',
  },
  EarningsRatePill: {
    earningsRateLabel: 'Earns {percent}',
  },
});
