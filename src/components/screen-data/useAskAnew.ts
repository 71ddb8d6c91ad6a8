import type { ApolloClient, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useCallback } from 'react';
import { useBankingApolloClient } from '#api';
import { useWasNavigationReset } from '#core/navigation';

interface Options {
  /** The client of the API that knows the query; that of banking if it is left out. */
  client?: ApolloClient<unknown>;
  /** Leaves what screens show as it is. Otherwise they take over the answer. */
  isApart?: boolean;
}

/**
 * Asks the bank how something stands now, for example after a change whose answer got lost. Throws when
 * that can't be told.
 */
export function useAskAnew<Answer, Variables extends OperationVariables, Found>(
  query: TypedDocumentNode<Answer, Variables>,
  pick: (answer: Answer) => Found | null | undefined,
  { client: otherClient, isApart = false }: Options = {},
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
        fetchPolicy: isApart ? 'no-cache' : 'network-only',
        // What is missing beside an error may be there all the same.
        errorPolicy: 'none',
      });
      const found = data && pick(data);
      if (found === undefined || found === null) throw new Error('The answer lacks what was asked');
      return found;
    },
    [client, query, pick, isApart, hasLeft],
  );
}
