/*
 * Times GraphQL operations as they pass through the Apollo link chain, and logs them to debugStore
 * with masked variables. An operation that ends in a link error delivers no result to map, so it
 * leaves no entry.
 */
import { ApolloLink } from '@apollo/client/link/core';
import { debugStore } from './debugStore';
import { maskVariables } from './maskVariables';

/** Shows answered operations and their duration in the in-app debugger. */
export const apolloDebuggerLink = new ApolloLink((operation, forward) => {
  const start = Date.now();
  return forward(operation).map((result) => {
    const { query, operationName, variables } = operation;
    const [first] = query.definitions;
    const type = first?.kind === 'OperationDefinition' ? first.operation : 'query';
    const elapsedTime = Date.now() - start;
    void debugStore.log({
      type: 'apollo',
      title: `${type} ${operationName || 'Unnamed GraphQL Operation'} (${elapsedTime}ms)`,
      description: `Completed ${operationName || 'unnamed operation'} in ${elapsedTime}ms`,
      data: {
        operation: type,
        name: operationName || 'unnamed',
        variables: maskVariables(variables),
        elapsedTime,
      },
    });
    // The result goes on unchanged. If an operation delivers several results, each is logged with
    // the time since the start.
    return result;
  });
});
