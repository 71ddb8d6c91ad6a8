export { AdminApolloClientProvider, useAdminApolloClient } from './admin/context';
export { BankingApolloClientProvider, skipToken, useBankingApolloClient } from './banking/context';
export {
  BankingDrovanneProxyApolloClientProvider,
  useBankingDrovanneProxyApolloClient,
} from './bankingDrovanneProxy/context';
export {
  BankingPublicApolloClientProvider,
  useBankingPublicApolloClient,
} from './bankingPublic/context';
export {
  BALANCE_CHART_DAY_COUNT,
  getAccountBalanceChartDateRange,
  getCashflowTimelineChartDateRange,
  TIMELINE_CHART_DAY_COUNT,
} from './chartDateRanges';
export { useClearAllApolloStores, useResetAllApolloStores } from './clients/clearStores';
export { forgetReadings } from './clients/forgetReadings';
export { getShopApiHost } from './clients/hosts';
export { getCoreAccessToken } from './clients/tokens';
export {
  useActiveBankingClient,
  useAdminClient,
  useBankingDrovanneProxyClient,
  useBankingPublicClient,
} from './clients/useClients';
export type { PagesContext } from './links/pagesLink';
export type * from './operationTypes.generated';
export {
  isChartQuery,
  refetchChartQuery,
  transactionQueriesBesideNow,
  useOnFailedMoneyRefresh,
  useRefetchAfterMutation,
  useRefetchBankingQueries,
  useRefetchMoneyMovementQueries,
  useRefetchTransactionQueries,
} from './refetch';
