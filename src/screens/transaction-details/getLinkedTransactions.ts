import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** The related transactions in the bank's order. Only some kinds of transactions have any. */
export const getLinkedTransactions = (metadata: TransactionV3Fragment['metadata']) =>
  (metadata && 'linkedTransactions' in metadata && metadata.linkedTransactions) || [];
