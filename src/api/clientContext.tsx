import {
  type ApolloClient,
  type LazyQueryHookOptions as ApolloLazyQueryHookOptions,
  type QueryHookOptions as ApolloQueryHookOptions,
  type DocumentNode,
  type LazyQueryResultTuple,
  type MutationHookOptions,
  type MutationTuple,
  type OperationVariables,
  type QueryResult,
  type SkipToken,
  type SuspenseQueryHookOptions,
  skipToken,
  type TypedDocumentNode,
  type UseSuspenseQueryResult,
  useLazyQuery as useApolloLazyQuery,
  useMutation as useApolloMutation,
  useQuery as useApolloQuery,
  useSuspenseQuery as useApolloSuspenseQuery,
} from '@apollo/client';
import { createContext, type ReactNode, use } from 'react';

export type GraphQLClient = ApolloClient<object>;
type Operation<Data, Variables> = DocumentNode | TypedDocumentNode<Data, Variables>;

/**
 * The client's next version drops these callbacks. Screens derive what they need from the answer
 * instead.
 */
type Callbacks = 'onCompleted' | 'onError';
export type QueryHookOptions<Data, Variables extends OperationVariables> = Omit<
  ApolloQueryHookOptions<Data, Variables>,
  Callbacks
>;
export type LazyQueryHookOptions<Data, Variables extends OperationVariables> = Omit<
  ApolloLazyQueryHookOptions<Data, Variables>,
  Callbacks
>;

/** Options of a query with required variables, which only a skipped query can leave out. */
export type WithVariables<Options, Variables> = Options &
  ({ variables: Variables } | { skip: boolean });

/** A skipped query has no data. */
type SuspendedResult<Data, Variables extends OperationVariables> = Omit<
  UseSuspenseQueryResult<Data, Variables>,
  'data'
> & { data: Data | undefined };

/**
 * A context for one GraphQL client, with hooks that run operations on that client, even if their
 * options name another one.
 */
export function apolloClientHooksAndProviderFactory(name: string) {
  const ClientContext = createContext<GraphQLClient | null>(null);
  ClientContext.displayName = `${name}ApolloClient`;

  function ApolloClientProvider(props: { client: GraphQLClient; children: ReactNode }) {
    return <ClientContext value={props.client}>{props.children}</ClientContext>;
  }
  ApolloClientProvider.displayName = `${name}ApolloClientProvider`;

  const useOptionalApolloClient = () => use(ClientContext);

  function useApolloClient() {
    const client = useOptionalApolloClient();
    if (!client)
      throw new Error(
        `${name}ApolloClientProvider is missing in the component tree. Wrap your component with <${name}ApolloClientProvider>.`,
      );
    return client;
  }

  return {
    ApolloClientProvider,
    useApolloClient,
    useOptionalApolloClient,

    useQuery<Data, Variables extends OperationVariables>(
      document: Operation<Data, Variables>,
      options?: QueryHookOptions<Data, Variables>,
    ): QueryResult<Data, Variables> {
      return useApolloQuery(document, { ...options, client: useApolloClient() });
    },

    useLazyQuery<Data, Variables extends OperationVariables>(
      document: Operation<Data, Variables>,
      options?: LazyQueryHookOptions<Data, Variables>,
    ): LazyQueryResultTuple<Data, Variables> {
      return useApolloLazyQuery(document, { ...options, client: useApolloClient() });
    },

    useMutation<Data, Variables extends OperationVariables>(
      document: Operation<Data, Variables>,
      options?: MutationHookOptions<Data, Variables>,
    ): MutationTuple<Data, Variables> {
      return useApolloMutation(document, { ...options, client: useApolloClient() });
    },

    useSuspenseQuery<Data, Variables extends OperationVariables>(
      document: Operation<Data, Variables>,
      options?: SkipToken | SuspenseQueryHookOptions<Data, Variables>,
    ): SuspendedResult<Data, Variables> {
      const client = useApolloClient();
      // With `skipToken` alone Apollo's hook would look for a client outside this context.
      return useApolloSuspenseQuery(
        document,
        options === skipToken ? { skip: true, client } : { ...options, client },
      );
    },
  };
}
