import { defineStrings } from '@ledgora/i18n';

/** The texts of the sheet, its panes and the form. */
export const moveMoneyStrings = defineStrings('MoveMoneyForm_pgw1w5', {
  MoveMoneyActions: {
    title: 'Move money',
    send: 'Send',
    transfer: 'Transfer',
    add: 'Add',
    shareAccounts: 'Share',
    review: 'Review',
    idvRestriction: {
      active:
        'Cards and money movement are locked. Complete identity verification to continue using Vendrix.',
      pendingRemediation:
        'Cards and money movement remain locked while identity verification is being completed.',
    },
  },
  MoveMoneyBackdrop: { dismiss: 'Dismiss move money' },
  MoveMoneyAddActions: {
    title: 'Add',
    back: 'Back',
    cash: 'Cash',
    check: 'Check',
    transfer: 'Transfer',
    shareAccounts: 'Share',
  },
  MoveMoneyForm: {
    close: 'Close',
    back: 'Back',
    confirm: 'Confirm',
    confirmTransfer: 'Confirm transfer',
    from: 'From',
    to: 'To',
    selectAccount: 'Select account',
    selectDestination: 'Select destination',
    selectRecipient: 'Select recipient',
    achTransferRecipientDescription: 'ACH transfer to {formattedAccountNumberLast4}',
    wireTransferRecipientDescription: 'Wire transfer to {formattedAccountNumberLast4}',
    transferFee: '{fee} Transfer fee charged as a separate transaction',
    addDescription: 'Add description',
  },
  MoveMoneySuccess: {
    title: 'Transfer initiated',
    makeAnotherTransfer: 'Make another transfer',
  },
});

export const moneyTransferStrings = defineStrings('useMoneyTransfer_m8k3vd', {
  MoveMoneyTransfer: {
    errors: {
      title: 'Transfer failed',
      titleUnclear: 'Something went wrong',
      dismiss: 'OK',
      network: 'Network error occurred. Check your connection and try again.',
      unclear:
        'Your transfer may still have gone through. Look at your transactions before you send another one.',
    },
  },
});

export const transferLimitsStrings = defineStrings('useTransferLimits_p4w7xn', {
  useTransferLimits: {
    exceedsAvailableBalance: "Transfer can't exceed available balance",
    insufficientBalanceForTransferAndFees: 'Balance too low to cover the transfer and fees',
    exceedsTransferLimit: {
      description: "Transfer can't exceed {period} limit",
      period: { DAY: 'daily', WEEK: 'weekly', MONTH: 'monthly' },
    },
    countLimit: {
      description: {
        one: 'You can only send {count} transfer a {period} from a connected account to your Ledgora account.',
        other:
          'You can only send {count} transfers a {period} from a connected account to your Ledgora account.',
      },
      period: { DAY: 'day', WEEK: 'week', MONTH: 'month' },
    },
  },
});

export const plaidRelinkStrings = defineStrings('usePlaidRelink_r2j9bq', {
  usePlaidRelink: {
    relinkDialog: {
      title: 'Reconnect account',
      body: '{institution} ··{lastDigits} needs to be reconnected with Plaid to continue',
      confirm: 'Reconnect',
      cancel: 'Cancel',
      newAccountTitle: 'Use new account?',
      newAccountBody:
        'You linked {institution} ··{lastDigits} instead of the original account. Use this account for the transfer?',
      newAccountConfirm: 'Use new account',
    },
    initiateRelinkError: {
      alertBody: 'We are unable to relink external accounts at the moment. Please try again later.',
      confirm: 'OK',
    },
    loading: { initiate: 'Loading', connect: 'Connecting account' },
  },
});
