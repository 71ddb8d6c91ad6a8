import { apolloClientHooksAndProviderFactory } from '../clientContext';

export const {
  ApolloClientProvider: BankingBusinessApolloClientProvider,
  useApolloClient: useBankingBusinessApolloClient,
  useOptionalApolloClient: useOptionalBankingBusinessApolloClient,
  useQuery,
  useLazyQuery,
  useMutation,
  useSuspenseQuery,
} = apolloClientHooksAndProviderFactory('BankingBusiness');
export { skipToken } from '@apollo/client';
