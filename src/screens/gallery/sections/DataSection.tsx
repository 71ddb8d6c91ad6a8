import { Box } from '@ledgora/design-kit';
import { useState } from 'react';
import { AccountSelect } from '#components/account-select';
import { Card } from '#components/card';
import {
  BarChart,
  type BarPoint,
  ChartDegradedOverlay,
  SkeletonChart,
  type SkeletonChartProps,
} from '#components/charts';
import { IconButton, IconButtonWithLabel } from '#components/icons';
import { NextPageRow } from '#components/screen-data';
import { SkeletonListAnimated } from '#components/skeleton';
import { TransferDirectionIcon } from '#components/transfer-direction-icon';
import { nothing, Sample } from '../Sample';

export function DataSection() {
  return (
    <Box gap="600">
      <Charts />
      <Sample name="rows to come">
        <SkeletonListAnimated count={3} />
      </Sample>
      <Sample name="the next page of a list">
        <NextPageRow status="loading" load={nothing} />
        <NextPageRow status="failed" load={nothing} />
      </Sample>
      <Sample name="actions">
        <Box flexDirection="row" justifyContent="space-between">
          <IconButtonWithLabel type="lock" label="Lock" onPress={nothing} />
          <IconButtonWithLabel type="lock" label="Lock" loading onPress={nothing} />
          <IconButtonWithLabel type="trash" label="Delete" emphasis="critical" onPress={nothing} />
          <IconButtonWithLabel type="camera" label="Check" emphasis="disabled" onPress={nothing} />
        </Box>
      </Sample>
      <Transfers />
    </Box>
  );
}
DataSection.title = 'Data';

const lastDay = Date.UTC(2026, 4, 30);
const dayBefore = (days: number) =>
  new Date(lastDay - days * 86_400_000).toISOString().slice(0, 10);
const balances = (count: number, amount: (day: number) => number): BarPoint[] =>
  Array.from({ length: count }, (_, day) => ({ date: dayBefore(day), amount: amount(day) }));
const busy = balances(60, (day) => 9000 + 6000 * Math.sin(day / 5) - 40 * day);
const overdrawn = balances(12, (day) => (day % 7) * 300 - 500);

const placeholder: SkeletonChartProps = {
  barCount: 60,
  barGap: 5,
  labelAreaHeight: 26,
  labelInterval: 5,
  labelStartIndex: 2,
  animate: true,
};

function Charts() {
  const [daysAgo, setDaysAgo] = useState(7);
  return (
    <Sample name="balances by day" gap="400">
      <Card>
        <BarChart
          points={busy}
          dayCount={60}
          currentDate={dayBefore(0)}
          selectedDate={dayBefore(daysAgo)}
        />
      </Card>
      <IconButton
        type="chevron-left"
        size="small"
        accessibilityLabel="The day before"
        onPress={() => setDaysAgo((days) => days + 1)}
      />
      <Card>
        <BarChart points={overdrawn} dayCount={30} currentDate={dayBefore(0)} height={100} />
      </Card>
      <Card>
        <Box height={60}>
          <SkeletonChart {...placeholder} />
        </Box>
      </Card>
      <Card>
        <Box height={60}>
          <SkeletonChart {...placeholder} animate={false} />
          <ChartDegradedOverlay />
        </Box>
      </Card>
    </Sample>
  );
}

const ways = ['active', 'idle', 'inTransit', 'requiresAction', 'failed', 'canceled'] as const;

const Transfers = () => (
  <Sample name="from one account to another">
    {ways.map((variant) => (
      <Box key={variant} paddingBottom="400">
        <AccountSelect title="Main" description="·· 4821" balance="$24,318.62" onPress={nothing} />
        <TransferDirectionIcon
          variant={variant}
          accessibilityLabel="Swap"
          onPress={variant === 'active' ? nothing : undefined}
        />
        <AccountSelect title="Payroll" description="·· 0917" surface="elevated" />
      </Box>
    ))}
  </Sample>
);
