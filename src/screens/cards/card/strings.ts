import { defineStrings } from '@ledgora/i18n';

export const cardScreenStrings = defineStrings('CardScreen_t5k8wd', {
  back: 'Back',
  physicalCard: 'Physical',
  virtualCard: 'Virtual',
  cardLockedAnnouncement: 'Card locked.',
  cardUnlockedAnnouncement: 'Card unlocked.',
  toggleCardLockError: 'Something went wrong. Please try again.',
});

export const cardContentStrings = defineStrings('CardActions_n2x6rj', {
  details: 'Details',
  lock: 'Lock',
  more: 'More',
  replaceCard: 'Replace card',
  resetPin: 'Reset PIN',
  spendLimits: 'Spend limits',
  unlock: 'Unlock',
  recentTransactions: 'Recent transactions',
  banners: {
    spendingLimitReached: "You've reached your daily spending limit of {amount}",
    atmWithdrawalLimitReached: "You've reached your daily ATM withdrawal limit of {amount}",
    replacementShipped: {
      body: 'Your replacement card is expected to arrive at {address} by {date} via {carrier}',
    },
    replacementReady: {
      expiredBody: 'Activate your replacement card to continue spending',
      expiringBody:
        'Your current card works until {expiryDate}. Activate your replacement card to avoid interruptions',
      tapAccessibilityLabel: 'Activate replacement card',
    },
    fraudCanceled: {
      body: 'This card was canceled due to suspected fraud. Order a replacement to continue spending',
      tapAccessibilityLabel: 'Order a replacement card',
    },
    expired: {
      body: 'Order a replacement card to continue spending',
      tapAccessibilityLabel: 'Order a replacement card',
    },
    expiringSoon: {
      body: 'This card expires soon. To avoid interruptions, order a replacement card by {expiryDate}',
      urgentBody:
        'This card expires on {expiryDate}. Order a replacement now, transactions may be declined after it expires.',
      tapAccessibilityLabel: 'Order a replacement card',
    },
    cardLocked: 'Purchases are declined while card is locked. {learnMoreLink}',
    learnMoreLink: 'Learn more',
  },
});

export const spendLimitsStrings = defineStrings('SpendLimitsSheet_w7c3hp', {
  title: 'Spend limits',
  close: 'Close',
  atmWithdrawal: 'ATM Withdrawal',
  description: "Spending can't exceed the available account balance",
});

export const pendingCardDeactivationStrings = defineStrings('PendingCardDeactivation_b9m4zs', {
  close: 'Close',
  title: 'Card deactivates by {deactivationDate}',
  description:
    'Due to inactivity, your Vendrix Ledgora card will be deactivated on {deactivationDate}. Funds in your account will remain accessible. To keep your Ledgora card active, complete a transaction before {deactivationDate}. It can take up to 2 days to recognize the activity on your account.',
  contactSupport: 'Contact Support',
});
