import type { FieldMergeFunction, FieldPolicy, Reference, TypePolicies } from '@apollo/client';
import { relayStylePagination } from '@apollo/client/utilities';

/** Two queries for different fields of one object add to each other. */
const merged = { merge: true };
/** The server sends the complete list, so entries that are missing from it were removed. */
const replaced = { merge: false };

type LinkedTransactions = readonly { transaction?: Reference | null }[];

/**
 * List rows query only how a transaction is linked, the details page also the linked transaction. A
 * row's answer must not remove it from the cache.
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
 * A paginated list. If it was reloaded while a later page was loading, that page no longer follows
 * the last row and is dropped: appending it would leave a gap.
 */
function pages(keyArgs: string[]): FieldPolicy {
  const policy = relayStylePagination(keyArgs);
  const join = policy.merge as FieldMergeFunction;
  return {
    ...policy,
    // Apollo's own `read` checks on each read whether every row still exists. Rows are never
    // evicted here.
    read: (existing) => existing,
    merge(existing, incoming, options) {
      const after = options.args?.after;
      // Merging would turn a missing list into an empty one, and a later page alone into a complete
      // list.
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
