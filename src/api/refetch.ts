import type { ApolloQueryResult, ObservableQuery, RefetchQueriesOptions } from '@apollo/client';
import { getOperationName } from '@apollo/client/utilities';
import { Observability } from '@ledgora/observability';
import { createEvent } from '@ledgora/platform';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { hasGaps, isTfaSetupRequired, isUserAuthCancelled } from '#core/errors';
import {
  GetAccountBalanceChartDocument,
  GetAccountV3Document,
  GetWalletV3Document,
} from './banking/accounts.generated';
import { GetCardsListDocument, GetCardV3Document } from './banking/cards.generated';
import { useBankingApolloClient } from './banking/context';
import { GetMoveMoneyFormDocument } from './banking/moveMoney.generated';
import { GetNowScreenDocument } from './banking/now.generated';
import {
  GetCashflowTimelineChartDocument,
  GetTimelineV3Document,
} from './banking/transactions.generated';
import {
  getAccountBalanceChartDateRange,
  getCashflowTimelineChartDateRange,
} from './chartDateRanges';

type RefetchOptions = RefetchQueriesOptions<any, any>;
type Answer = ApolloQueryResult<unknown>;
type WatchedQuery = Pick<ObservableQuery, 'queryName' | 'variables' | 'refetch'>;

/** Refetches banking queries by document or name, but only those that a screen watches. */
export function useRefetchBankingQueries() {
  const client = useBankingApolloClient();
  const refetchQueries = useCallback(
    (options: RefetchOptions) => {
      const { include } = options;
      if (!Array.isArray(include) || include.length === 0) return client.refetchQueries(options);

      const active = [...client.getObservableQueries().values()];
      const watched = include.filter((query) => {
        const name = typeof query === 'string' ? query : getOperationName(query);
        return name && active.some(({ queryName }) => queryName === name);
      });
      return client.refetchQueries({ ...options, include: watched });
    },
    [client],
  );
  return { refetchQueries };
}

/**
 * Refetches queries after a successful mutation. A failed refetch is only logged: the money has
 * moved, and a form must not offer to send it again. Returns whether it has succeeded; what the bank couldn't
 * read is shown as it was before.
 */
export function useRefetchAfterMutation() {
  const { refetchQueries } = useRefetchBankingQueries();
  return useCallback(
    async ({ tags, ...options }: RefetchOptions & { tags: string[] }): Promise<boolean> => {
      try {
        await refetchQueries(options);
        return true;
      } catch (error) {
        Observability.logger.error({ tags, message: 'Refetch after a mutation failed', error });
        return false;
      }
    },
    [refetchQueries],
  );
}

export const transactionQueriesBesideNow = [
  GetAccountV3Document,
  GetAccountBalanceChartDocument,
  GetCardsListDocument,
  GetCardV3Document,
  GetCashflowTimelineChartDocument,
  GetTimelineV3Document,
  GetWalletV3Document,
];
const transactionQueries = [...transactionQueriesBesideNow, GetNowScreenDocument];

/** Refreshes every screen that shows transactions or balances. */
export function useRefetchTransactionQueries(include = transactionQueries) {
  const { refetchQueries } = useRefetchBankingQueries();
  return useCallback(
    () =>
      refetchQueries({
        include,
        onQueryUpdated: (query) => refetchChartQuery(query, 'useRefetchTransactionQueries'),
      }),
    [refetchQueries, include],
  );
}

const moneyMovementQueries = [
  GetCashflowTimelineChartDocument,
  GetTimelineV3Document,
  GetNowScreenDocument,
  GetWalletV3Document,
  GetMoveMoneyFormDocument,
  GetAccountV3Document,
  GetAccountBalanceChartDocument,
];

const moneyRefreshFailed = createEvent<void>();

/** Runs when money may have moved, and not every screen that shows it could be refreshed. */
export function useOnFailedMoneyRefresh(callback: () => void): void {
  const run = useEffectEvent(callback);
  useEffect(() => moneyRefreshFailed.subscribe(() => run()), []);
}

/** Refetches every query whose result may change when money moves. */
export function useRefetchMoneyMovementQueries(include = moneyMovementQueries) {
  const { refetchQueries } = useRefetchBankingQueries();
  return useCallback(async () => {
    try {
      const answers: (Answer | undefined)[] = await refetchQueries({
        include,
        onQueryUpdated: (query) => refetchChartQuery(query, 'useRefetchMoneyMovementQueries'),
      });
      if (answers.some((answer) => hasGaps(answer?.errors))) moneyRefreshFailed.emit();
    } catch (error) {
      // Otherwise the user would be asked again for what they have just declined.
      if (!isUserAuthCancelled(error) && !isTfaSetupRequired(error)) moneyRefreshFailed.emit();
      throw error;
    }
  }, [refetchQueries, include]);
}

const chartDateRanges = new Map([
  [getOperationName(GetCashflowTimelineChartDocument), getCashflowTimelineChartDateRange],
  [getOperationName(GetAccountBalanceChartDocument), getAccountBalanceChartDateRange],
]);

export const isChartQuery = (operationName: string | null | undefined) =>
  chartDateRanges.has(operationName ?? null);

/**
 * Refetches a chart with a date range that ends today: a new day may have begun since it was first
 * drawn. Returns true for any other query, which the client then refetches with its own variables.
 */
export function refetchChartQuery(query: WatchedQuery, callerTag: string): true | Promise<void> {
  const dateRange = chartDateRanges.get(query.queryName ?? null);
  if (!dateRange) return true;
  return query.refetch({ ...query.variables, ...dateRange() }).then(
    () => {},
    (error) =>
      Observability.logger.error({
        tags: [callerTag, query.queryName ?? 'unknown'],
        message: 'Chart refetch failed during shared transaction refresh',
        error,
      }),
  );
}
