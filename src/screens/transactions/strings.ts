import { defineStrings } from '@ledgora/i18n';

export const transactionStrings = defineStrings('TransactionList_1mfvlqh', {
  noTransactions: 'No transactions to show',
  today: 'Today',
  yesterday: 'Yesterday',
  transaction: 'Transaction',
  primaryAccountNickname: 'Main',
  status: {
    PENDING: 'Pending',
    VOID: 'Void',
    FAILED: 'Failed',
  },
  TransactionDisplayTypes: {
    ADDED_FUNDS: 'Added money',
    APY_INTEREST: 'Rewards',
    ATM_WITHDRAWAL: 'ATM withdrawal',
    CARD_PURCHASE: 'Card purchase',
    WIRE_TRANSFER_FEE: 'Fee',
    FEE_REVERSAL: 'Fee',
    PAYOUT: 'Payout',
    RETURNED_TRANSFER: 'Returned transfer',
    REVERSAL: 'Reversal',
    REWARD: 'Rewards',
    REWARD_GENERIC: 'Reward',
    SCHEDULED_PAYMENT: 'Scheduled payment',
    TRANSFER_INBOUND: 'Inbound transfer',
    TRANSFER_INTERNAL: 'Internal transfer',
    TRANSFER_OUTBOUND: 'Outbound transfer',
    WIRE_TRANSFER: 'Outbound transfer',
  },
});
