import type { InMemoryCache } from '@apollo/client';
import type { GraphQLClient } from '../clientContext';

/**
 * Clears the client's memoized cache reads. For a long list they need several times the memory of
 * the list itself. The next read computes them again, which takes a phone about a second for 4,000
 * rows.
 */
export function forgetReadings({ cache }: GraphQLClient) {
  (cache as InMemoryCache).gc({ resetResultCache: true });
}
