import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useMemo } from 'react';
import {
  BALANCE_CHART_DAY_COUNT,
  type GetAccountBalanceChartQuery,
  getAccountBalanceChartDateRange,
} from '#api';
import { useGetAccountBalanceChartQuery } from '#api/banking/accounts';
import { accountContentStrings } from '#components/accounts';
import { Card } from '#components/card';
import {
  BarChart,
  ChartDegradedOverlay,
  SkeletonChart,
  useChartReloadState,
} from '#components/charts';
import { IconButton } from '#components/icons';
import { useReloadOnReturn } from '#components/screen-data';
import { CurrencyCode } from '#core/schema';

const CHART_HEIGHT = 96;

/** Shows an account's balance at the end of each of the last days. */
export function AccountBalanceChart({ accountId }: { accountId: string }) {
  const [i18n] = useI18n(accountContentStrings);
  const range = getAccountBalanceChartDateRange();
  const query = useGetAccountBalanceChartQuery({
    variables: { accountIds: [accountId], ...range },
    fetchPolicy: 'cache-and-network',
  });
  // The former days stay visible while new ones load, and if that fails.
  const days = (query.data ?? query.previousData)?.business?.balanceGraph?.points ?? [];
  // A single day makes no chart.
  const hasData = days.length > 1;
  const refetch = () =>
    query.refetch({ accountIds: [accountId], ...getAccountBalanceChartDateRange() });
  const { showSkeleton, showErrorState, onReload } = useChartReloadState({
    error: query.error,
    hasData,
    initialLoading: query.loading && !hasData,
    refetch,
  });
  // The page tells the failure.
  useReloadOnReturn(() => refetch().catch(() => {}), query.error);
  if (!hasData && !showSkeleton && !showErrorState) return null;

  return (
    <Card borderRadius="rounded-md">
      <Box padding="400" gap="200">
        <Box flexDirection="row" justifyContent="space-between" alignItems="center" minHeight={32}>
          <Text variant="bodySmall+" color="text-secondary">
            {i18n.translate('chart.title')}
          </Text>
          {showErrorState && (
            <IconButton
              type="replay-outline"
              size="small"
              emphasis="tertiary"
              accessibilityLabel={i18n.translate('chart.reload')}
              trackingName="AccountBalanceChartErrorReloadButton"
              onPress={onReload}
            />
          )}
        </Box>
        {hasData && !showSkeleton ? (
          <Balances days={days} today={range.endDate} />
        ) : (
          <Box height={CHART_HEIGHT}>
            <SkeletonChart
              barCount={BALANCE_CHART_DAY_COUNT}
              barGap={5}
              labelAreaHeight={26}
              labelStartIndex={2}
              labelInterval={5}
              animate={showSkeleton}
            />
            {showErrorState && <ChartDegradedOverlay />}
          </Box>
        )}
      </Box>
    </Card>
  );
}

type Day = NonNullable<
  NonNullable<GetAccountBalanceChartQuery['business']>['balanceGraph']
>['points'][number];

function Balances({ days, today }: { days: readonly Day[]; today: string }) {
  const [i18n] = useI18n(accountContentStrings);
  const { formatCurrency } = useCurrency();
  const points = useMemo(
    () =>
      days.map(({ date, availableBalance }) => ({ date, amount: Number(availableBalance.amount) })),
    [days],
  );
  const amounts = points.map(({ amount }) => amount);
  const currency = days[0]?.availableBalance.currencyCode ?? CurrencyCode.Usd;
  const money = (amount: number) =>
    formatCurrency({ value: String(amount), currency, form: 'short' }) ?? '';
  return (
    <Box
      accessible
      accessibilityRole="image"
      accessibilityLabel={i18n.translate('chart.summary', {
        lowest: money(Math.min(...amounts)),
        highest: money(Math.max(...amounts)),
      })}
    >
      <BarChart
        points={points}
        dayCount={BALANCE_CHART_DAY_COUNT}
        currentDate={today}
        selectedDate={today}
        height={CHART_HEIGHT}
      />
    </Box>
  );
}
