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

export const emptyFeedStrings = defineStrings('NowScreenEmptyState_1yvt0ni', {
  NowScreenEmptyState: {
    title: "You're all caught up!",
    description: 'Come back soon for more relevant updates',
  },
});

export const checkDepositIssueStrings = defineStrings('CheckDepositIssueFeedItem_w5dhou', {
  CheckDepositIssueFeedItem: {
    title: { one: '{count} check issue', other: '{count} check issues' },
    navigateHint: 'Opens check details',
    dismissHint: 'Opens details and dismisses this alert',
  },
});

export const bankingHolidayStrings = defineStrings('BankingHolidayFeedItem_f7zmha', {
  BankingHolidayFeedItem: {
    title: 'Bank holiday on {formattedDate}',
  },
});

export const twoStepAuthStrings = defineStrings('useTwoStepAuth_1w843ky', {
  tfaSetupError: 'Something went wrong. Please try again.',
});

export const insightsStrings = defineStrings('InsightsFeedItem_19oifji', {
  InsightsFeedItem: {
    in: 'In',
    out: 'Out',
    moneyIn: 'Money in',
    moneyOut: 'Money out',
    netPositive: '+{amount} net',
    netNegative: '{amount} net',
    accessibilityLabel: 'View transaction insights',
  },
});

export const physicalCardStrings = defineStrings('PhysicalCardFeedItem_mxxre6', {
  PhysicalCardFeedItem: {
    orderTitle: 'Order your physical card',
    orderedTitle: 'Your physical card is ordered',
    shippingTitle: 'Physical card on the way',
    deliveredTitle: 'Activate your physical card',
    expiringTitle: 'Your physical card is expiring soon',
    expiredTitle: 'Your physical card has expired. Order a replacement.',
    cancelledUserReportedFraudTitle:
      'Your card was canceled for security reasons. Order a replacement.',
    shipsTo: 'Ships to {address}',
    expectedBy: 'Expected by {date}',
    expectedToArriveByNow: 'Expected to arrive by now',
  },
});
