/**
 * Options of a query that must ask the server now. Without deduplication it can't get the answer to
 * the same query for the former shop.
 */
export const fetchLatestOptions = {
  fetchPolicy: 'network-only',
  errorPolicy: 'none',
  context: { queryDeduplication: false },
} as const;
