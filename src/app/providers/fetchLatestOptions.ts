/** Options of a query that must ask the server now. */
export const fetchLatestOptions = {
  fetchPolicy: 'network-only',
  errorPolicy: 'none',
} as const;
