import { defineStrings } from '@ledgora/i18n';

export const transactionDetailsScreenStrings = defineStrings('TransactionDetailsScreen_82j36k', {
  close: 'Close',
});

export const transactionDetailsContentStrings = defineStrings('TransactionDetailsContent_1tc4kmi', {
  bankAccount: 'Bank account',
  primaryAccountNickname: 'Main',
});

export const transactionDetailsStrings = defineStrings('useTransactionDetails_1r7rtb2', {
  aboutDisputes: 'About disputes',
  disputeTransaction: 'Dispute transaction',
  transaction: 'Transaction',
  transactionTooOld:
    'This transaction is over 110 days old and can no longer be disputed. Reach out to the vendor directly for help.',
  contactSupport: 'Contact support',
  TransactionDisplayTypes: {
    ADDED_FUNDS: 'Added money',
    ADJUSTMENT: 'Adjustment',
    APY_INTEREST: 'Rewards',
    ATM_WITHDRAWAL: 'ATM withdrawal',
    AUTO_TRANSFER: 'Transfer',
    CARD_PURCHASE: 'Card purchase',
    CASH_DEPOSIT: 'Added money',
    CASH_VOUCHER: 'Added money',
    CHECK_DEPOSIT: 'Added money',
    CREDIT: 'Credit',
    CREDIT_REVERSAL: 'Credit reversal',
    DEBIT_REVERSAL: 'Debit reversal',
    PAYOUT: 'Payout',
    PAYOUT_TRANSFER: 'Payout transfer',
    PLATFORM_CREDIT: 'Credit',
    REFUND: 'Refund',
    // The bank's own spelling.
    RETURNED_INBOUND_TRANFER: 'Returned inbound transfer',
    RETURNED_TRANSFER: 'Returned transfer',
    REVERSAL: 'Reversal',
    REWARD: 'Rewards',
    REWARD_GENERIC: 'Reward',
    REWARDS: 'Rewards',
    SALES_TAX_TRANSFER: 'Sales tax transfer',
    SCHEDULED_PAYMENT: 'Scheduled payment',
    VENDRIX_DEPOSIT: 'Payout',
    TRANSFER: 'Transfer',
    TRANSFER_INBOUND: 'Inbound transfer',
    TRANSFER_INTERNAL: 'Internal transfer',
    TRANSFER_OUTBOUND: 'Outbound transfer',
    WIRE_TRANSFER: 'Wire transfer',
    WIRE_TRANSFER_FEE: 'Transfer fee',
    FEE_REVERSAL: 'Fee reversal',
  },
});

export const headerActionButtonsStrings = defineStrings('HeaderActionButtons_2jwyy', {
  info: 'Info',
  more: 'More options',
});

export const transactionReceiptStrings = defineStrings('TransactionReceipt_lw04lm', {
  back: 'Back',
  receiptTitle: 'Receipt',
  receiptUnavailable: {
    title: 'Receipt unavailable',
    description: 'There is no receipt for this transaction.',
  },
  receiptLoadError: {
    title: "Couldn't load receipt",
    description: 'Please check your connection and try again.',
  },
  tryAgain: 'Try again',
});

export const primaryActionFooterStrings = defineStrings('usePrimaryActionFooter_mrada', {
  retryCheckDeposit: 'Retry',
  retryCheckDepositAccessibilityLabel: 'Retry check deposit',
  retryCheckDepositAccessibilityHint: 'Opens check deposit retry flow',
});

export const checkDepositDetailsSectionStrings = defineStrings(
  'CheckDepositDetailsSection_6fznoq',
  {
    requiresAction: {
      accountInfoUnreadable:
        "The account info on this check wasn't clear enough. Try again with a clearer photo of the front.",
      backLooksLikeFront:
        'The back photo shows the front. Take a new photo of the back of the check.',
      checkImageUnreadable: "Couldn't read this check. Try again with a clearer photo.",
      missingSignature: "The back of the check isn't signed. Sign it and then take a new photo.",
    },
    failed: {
      abandoned: "No action was taken for 15 days, so this check wasn't added.",
      badPayee: "The payee name on this check doesn't match your account.",
      badRouting: "The routing number on this check isn't valid and it couldn't be added.",
      contactIssuer: 'There was an issue with this check. Contact the payer to resolve it.',
      duplicate:
        'This check was already added to your account. Check your transactions to see the original.',
      notAccepted: "This type of check can't be added.",
    },
  },
);

export const routeSectionStrings = defineStrings('RouteSection_1hnxnbe', {
  from: 'From',
  to: 'To',
});

export const reversalStatusSectionStrings = defineStrings('ReversalStatusSection_1s4m2ne', {
  checkAdded: 'Check added',
  reversalPosted: 'Reversal posted',
  reversalCopy: "The sender's bank returned this check and the money was reversed.",
  viewReversalTransaction: 'View reversal transaction',
  viewOriginalTransaction: 'View original transaction',
});

export const linkedTransactionsStrings = defineStrings('useLinkedTransactions_1t7tc9q', {
  viewTransferFeeDetails: 'View transfer fee details',
  viewTransferFeeReversal: 'View transfer fee reversal',
  viewRelatedTransfer: 'View related transfer',
});

export const linkedTransactionsSectionStrings = defineStrings('LinkedTransactionsSection_1ryny3u', {
  title: 'Related transactions',
});

export const cardPurchaseInfoListStrings = defineStrings('CardPurchaseInfoList_t4qziz', {
  Cards: { virtual: 'Virtual card', physical: 'Physical card' },
  madeBy: 'Made by',
});

export const earningsRateRewardListStrings = defineStrings('EarningsRateRewardList_11gzbwb', {
  rates: 'Rates',
  earningsRate: 'Earnings rate',
  period: 'Period',
});

export const rewardCategoryListStrings = defineStrings('RewardCategoryList_i6y36j', {
  cashbackTitle: '{percentage} cashback',
  Categories: {
    APPS: 'Apps',
    BROKERED_SERVICES: 'Brokered services',
    DOMAINS: 'Domains',
    ELECTRONICS: 'Electronics',
    EMAILS: 'Emails',
    GENERAL: 'General',
    MARKETING: 'Marketing',
    MARKETING_VIA_BANK_TRANSFER: 'Marketing',
    SHIPPING: 'Shipping labels',
    THEMES: 'Themes',
  },
});

export const usDomesticWireListStrings = defineStrings('USDomesticWireList_q1xy3f', {
  method: 'Method',
  domesticWireMethod: 'U.S. domestic wire',
  reference: 'Reference',
});

export const secondaryActionStrings = defineStrings('useSecondaryAction_wq65y6', {
  earningsRateInfoAction: 'How do Earnings rate rewards work?',
  viewRewardsCategoriesAction: 'View rewards categories',
  viewTransactionsOnVendrix: 'View transactions on Vendrix',
});

export const disputeCreditBannerStrings = defineStrings('DisputeCreditBanner_1ewk171', {
  disputeCredit:
    'Dispute credited on {creditedDate}. The original transaction was reported on {reportedDate}.',
});

export const pendingBannerStrings = defineStrings('PendingBanner_eonu19', {
  pendingTransaction:
    "This transaction is still being processed. The final amount may differ from what's shown here.",
});

export const disputeTimelineStrings = defineStrings('DisputeTimeline_10ikjl6', {
  Steps: {
    disputeSubmitted: 'Dispute submitted',
    submitted: 'Submitted',
    decision: 'Decision',
    disputeApproved: 'Dispute approved',
    disputeDenied: 'Dispute denied',
  },
  Messages: {
    unsubmitted:
      'A decision will be shared by {date}. If you notice any other unauthorized transactions like this one, report them within 24 hours.',
    unsubmittedUndated:
      'If you notice any other unauthorized transactions like this one, report them within 24 hours.',
    submitted: 'An advisor will reach out soon.',
    lost: 'Contact the vendor for any additional questions.',
    won: '{amount} was credited to your account {date}.',
  },
  cardCanceled: 'Card ending {last4} has been canceled.',
  cardCanceledOnTheWay: 'Card ending {last4} has been canceled and new card is on the way.',
});

export const replacementCardLinkStrings = defineStrings('ReplacementCardLink_11s23hm', {
  viewReplacementVirtualCard: 'View new virtual card',
  viewReplacementVirtualCardAccessibility: 'View new virtual card ending {last4}',
});

export const disputeFlowStrings = defineStrings('useDisputeFlow_1ki7n32', {
  partialFailure: {
    disputeFailedTitle: "Couldn't submit dispute",
    disputeFailedBody:
      "We issued a new card ending {last4}, but couldn't submit dispute due to error.",
    disputeFailedBodyNoCard: "We issued a new card, but couldn't submit dispute due to error.",
    cardReplacementFailedTitle: "Couldn't issue a card",
    cardReplacementFailedBody:
      "Your dispute has been submitted but we couldn't issue a new card automatically.",
    cancel: 'Cancel',
    tryAgain: 'Try again',
    replaceCard: 'Replace card',
  },
});

export const disputeTransactionStrings = defineStrings('DisputeTransactionScreen_1i9v2xo', {
  title: 'Dispute transaction',
});
