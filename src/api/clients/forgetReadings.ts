import type { InMemoryCache } from '@apollo/client';
import type { GraphQLClient } from '../clientContext';

/**
 * Lets go of how the client has read its cache. For a long list that takes several times the room of
 * the list itself; the next reading finds it out again, which takes a phone a second for 4,000 rows.
 */
export function forgetReadings({ cache }: GraphQLClient) {
  (cache as InMemoryCache).gc({ resetResultCache: true });
}
