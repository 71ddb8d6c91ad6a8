import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** What belongs to a transaction, in the bank's order; only some kinds have such a list. */
export const getLinkedTransactions = (metadata: TransactionV3Fragment['metadata']) =>
  (metadata && 'linkedTransactions' in metadata && metadata.linkedTransactions) || [];
