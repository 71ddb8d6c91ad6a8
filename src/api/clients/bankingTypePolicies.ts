import type { FieldMergeFunction, FieldPolicy, Reference, TypePolicies } from '@apollo/client';
import { relayStylePagination } from '@apollo/client/utilities';

/** Two queries that ask for different fields of one object complete each other. */
const merged = { merge: true };
/** A list that comes as a whole: some of what the phone knew may have gone. */
const replaced = { merge: false };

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

/**
 * A list whose pages join. When it was loaded anew while a later page was on its way, that page no
 * longer follows the last row: joined all the same, it would hide the rows between them.
 */
function pages(keyArgs: string[]): FieldPolicy {
  const policy = relayStylePagination(keyArgs);
  const join = policy.merge as FieldMergeFunction;
  return {
    ...policy,
    // Otherwise each reading looks whether every single row is still there: none is ever taken out.
    read: (existing) => existing,
    merge(existing, incoming, options) {
      const after = options.args?.after;
      // Merging would make an empty list of a missing one, and a complete list of a later page alone.
      if (!incoming || (after && !existing)) return existing ?? null;
      const follows = (edge: { cursor?: string }) => edge.cursor === after;
      return after && existing && !existing.edges.some(follows)
        ? existing
        : join(existing, incoming, options);
    },
  };
}

export const bankingTypePolicies: TypePolicies = {
  Business: {
    fields: {
      externalAccounts: replaced,
      transferRecipients: replaced,
      transactions: pages(['description']),
      transactionFeedV3: pages([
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
      transactions: pages([
        'bankAccountId',
        'description',
        'status',
        'displayType',
        'startDate',
        'endDate',
      ]),
    },
  },
  TransferRecipient: { fields: { deliveryMethods: replaced } },
  Address: merged,
  BankingCard: { fields: { deliveryDetails: merged } },
  TransactionV3: { fields: { display: merged, metadata: merged } },
  DebitReversalMetadata: { fields: { linkedTransactions: { merge: keepTransactions } } },
  TransferMetadata: { fields: { linkedTransactions: { merge: keepTransactions } } },
};
