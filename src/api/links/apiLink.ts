import { ApolloLink, HttpLink, Observable, type Operation } from '@apollo/client';
import { http } from '@ledgora/platform';

/** Sends each operation to the address that `uri` returns for it. */
export function createApiLink(uri: (operation: Operation) => string) {
  const link = new HttpLink({ uri, fetch: (url, init) => http.fetch(String(url), init) });
  // If `uri` throws within the observable, the operation fails instead of the caller.
  return new ApolloLink(
    (operation) => new Observable((observer) => link.request(operation)?.subscribe(observer)),
  );
}

/** Adds the operation's name to the address, which the servers use for logs and rate limits. */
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
