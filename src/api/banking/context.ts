import { apolloClientHooksAndProviderFactory } from '../clientContext';

export const {
  ApolloClientProvider: BankingApolloClientProvider,
  useApolloClient: useBankingApolloClient,
  useQuery,
  useLazyQuery,
  useMutation,
  useSuspenseQuery,
} = apolloClientHooksAndProviderFactory('Banking');
export { skipToken } from '@apollo/client';
