import type { ApolloClient, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useCallback } from 'react';
import { useBankingApolloClient } from '#api';
import { useWasNavigationReset } from '#core/navigation';

interface Options {
  /** The client of the API that has the query; by default that of banking. */
  client?: ApolloClient<unknown>;
  /** Doesn't write the answer to the cache, so that screens keep what they show. */
  skipsCache?: boolean;
}

/**
 * Queries the bank's present state, for example after a change whose answer got lost. Throws if
 * that fails.
 */
export function useFetchLatest<Answer, Variables extends OperationVariables, Found>(
  query: TypedDocumentNode<Answer, Variables>,
  pick: (answer: Answer) => Found | null | undefined,
  { client: otherClient, skipsCache = false }: Options = {},
) {
  const bankingClient = useBankingApolloClient();
  const client = otherClient ?? bankingClient;
  const hasLeft = useWasNavigationReset();
  return useCallback(
    async (variables?: Variables): Promise<Found> => {
      // The answer would be for another user or business.
      if (hasLeft()) throw new Error('Nobody is left who asked');
      const { data } = await client.query({
        query,
        variables,
        fetchPolicy: skipsCache ? 'no-cache' : 'network-only',
        // A field that is missing beside an error may exist all the same, so a partial answer
        // throws.
        errorPolicy: 'none',
      });
      const found = data && pick(data);
      if (found === undefined || found === null) throw new Error('The answer lacks what was asked');
      return found;
    },
    [client, query, pick, skipsCache, hasLeft],
  );
}
