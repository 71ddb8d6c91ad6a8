/** How to ask about where the person is now: the same question about the former shop is another one. */
export const anew = {
  fetchPolicy: 'network-only',
  errorPolicy: 'none',
  context: { queryDeduplication: false },
} as const;
