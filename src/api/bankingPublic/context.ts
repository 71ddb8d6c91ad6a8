import { apolloClientHooksAndProviderFactory } from '../clientContext';

export const {
  ApolloClientProvider: BankingPublicApolloClientProvider,
  useApolloClient: useBankingPublicApolloClient,
  useQuery,
  useLazyQuery,
  useMutation,
  useSuspenseQuery,
} = apolloClientHooksAndProviderFactory('BankingPublic');
export { skipToken } from '@apollo/client';
