import { apolloClientHooksAndProviderFactory } from '../clientContext';

export const {
  ApolloClientProvider: BankingDrovanneProxyApolloClientProvider,
  useApolloClient: useBankingDrovanneProxyApolloClient,
  useOptionalApolloClient: useOptionalBankingDrovanneProxyApolloClient,
  useQuery,
  useLazyQuery,
  useMutation,
  useSuspenseQuery,
} = apolloClientHooksAndProviderFactory('BankingDrovanneProxy');
export { skipToken } from '@apollo/client';
