import type { FieldMergeFunction, Reference, TypePolicies } from '@apollo/client';
import { relayStylePagination } from '@apollo/client/utilities';

/** Two queries that ask for different fields of one object complete each other. */
const merged = { merge: true };

type LinkedTransactions = readonly { transaction?: Reference | null }[];

/**
 * Rows of a list ask only how a transaction is linked, its details also for the linked transaction:
 * the row's answer must not take it away again.
 */
const keepTransactions: FieldMergeFunction<LinkedTransactions | null> = (
  existing = null,
  incoming,
  { readField },
) => {
  const holdsTransactions = (links?: LinkedTransactions | null) =>
    links?.some((link) => readField('transaction', link) !== undefined);
  return holdsTransactions(existing) && !holdsTransactions(incoming) ? existing : incoming;
};

export const bankingTypePolicies: TypePolicies = {
  Business: {
    fields: {
      transactions: relayStylePagination(['description']),
      transactionFeedV3: relayStylePagination([
        'bankAccountIds',
        'cardId',
        'description',
        'displayTypes',
        'startDate',
        'endDate',
        'status',
        'statuses',
      ]),
    },
  },
  BankAccount: {
    fields: {
      transactions: relayStylePagination([
        'bankAccountId',
        'description',
        'status',
        'displayType',
        'startDate',
        'endDate',
      ]),
    },
  },
  Address: merged,
  BankingCard: { fields: { deliveryDetails: merged } },
  TransactionV3: { fields: { display: merged, metadata: merged } },
  DebitReversalMetadata: { fields: { linkedTransactions: { merge: keepTransactions } } },
};
