import { apolloClientHooksAndProviderFactory } from '../clientContext';

export const {
  ApolloClientProvider: AdminApolloClientProvider,
  useApolloClient: useAdminApolloClient,
  useQuery,
  useLazyQuery,
  useMutation,
  useSuspenseQuery,
} = apolloClientHooksAndProviderFactory('Admin');
export { skipToken } from '@apollo/client';
