import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { useBankingApolloClient } from '#api';
import { useHasLeftEverything } from '#core/navigation';

/**
 * Asks the bank how something stands now, for example after a change whose answer got lost. Throws when
 * that can't be told. What shows it on the screen takes over the answer.
 */
export function useAskAnew<Answer, Variables extends OperationVariables, Found>(
  query: TypedDocumentNode<Answer, Variables>,
  pick: (answer: Answer) => Found | null | undefined,
) {
  const client = useBankingApolloClient();
  const hasLeft = useHasLeftEverything();
  return async (variables?: Variables): Promise<Found> => {
    // It would be about another person or business.
    if (hasLeft()) throw new Error('Nobody is left who asked');
    const { data } = await client.query({ query, variables, fetchPolicy: 'network-only' });
    const found = data && pick(data);
    if (found === undefined || found === null) throw new Error('The answer lacks what was asked');
    return found;
  };
}
