import { useMemo } from 'react';
import { getCashflowTimelineChartDateRange } from '#api';
import { useGetCashflowTimelineChartQuery } from '#api/banking/transactions';
import type { CashflowPoint } from './cashflow';

/** The balance at the end of each of the last days. */
export function useCashflowTimelineChartData({ skip = false }: { skip?: boolean } = {}) {
  const query = useGetCashflowTimelineChartQuery({
    variables: getCashflowTimelineChartDateRange(),
    fetchPolicy: 'cache-and-network',
    skip,
  });
  const days = query.error ? undefined : query.data?.business?.balanceGraph?.points;
  const dataPoints = useMemo(
    (): CashflowPoint[] =>
      (days ?? []).map(({ date, availableBalance }) => ({ date, amount: availableBalance })),
    [days],
  );
  const loading = !skip && query.loading;
  return {
    dataPoints,
    latestDate: dataPoints.at(-1)?.date,
    loading,
    initialLoading: loading && dataPoints.length === 0,
    error: query.error,
    // The date may have changed, so the range is computed again.
    refetch: async () => (skip ? undefined : query.refetch(getCashflowTimelineChartDateRange())),
  };
}
