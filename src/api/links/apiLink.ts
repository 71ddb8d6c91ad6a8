import { ApolloLink, HttpLink, Observable, type Operation } from '@apollo/client';
import { http } from '@ledgora/platform';

/** Sends operations to the address that `uri` gives for each. */
export function createApiLink(uri: (operation: Operation) => string) {
  const link = new HttpLink({ uri, fetch: (url, init) => http.fetch(String(url), init) });
  // Within an observable, an address that can't be told fails the operation, not the sender.
  return new ApolloLink(
    (operation) => new Observable((observer) => link.request(operation)?.subscribe(observer)),
  );
}

/** Names the operation in the address, so that the servers' logs and limits can tell them apart. */
export function buildGraphQLRequestUri(url: string, { operationName, query }: Operation) {
  const address = new URL(url);
  address.searchParams.append('operation', operationName);
  const isMutation = query.definitions.some(
    (definition) =>
      definition.kind === 'OperationDefinition' &&
      definition.name?.value === operationName &&
      definition.operation === 'mutation',
  );
  if (isMutation) address.searchParams.append('type', 'mutation');
  return address.toString();
}
