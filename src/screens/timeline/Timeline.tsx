import { Box } from '@ledgora/design-kit';
import { gradient, useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { atom, type PrimitiveAtom, useAtomValue, useSetAtom, useStore } from 'jotai';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChartReloadState } from '#components/charts';
import { IconButton } from '#components/icons';
import { useScreenHeaderHeight, withAlpha } from '#components/screen';
import { DataStates, useReloadOnReturn } from '#components/screen-data';
import { BetaFlagName, useBetaFlags } from '#core/flags';
import { TransactionList, useToday } from '#screens/transactions';
import { CashflowTimelineChart, TodayPill } from './CashflowTimelineChart';
import { CashflowTimelineChartPlaceholder } from './CashflowTimelineChartPlaceholder';
import { CHART_TOP_GAP, ChartBlock, useChartBlockHeight } from './ChartFrame';
import { requestedDay } from './cashflow';
import { timelineStrings } from './strings';
import { TimelineScreenSkeleton } from './TimelineScreenSkeleton';
import { useCashflowTimelineChartData } from './useCashflowTimelineChartData';
import { useTimelineBottomInset } from './useTimelineBottomInset';
import type { useTimelineFeed } from './useTimelineFeed';

/** In a lower window, such as that of a phone on its side, the chart would leave room for hardly one row. */
const LEAST_HEIGHT_FOR_FLOATING = 480;

interface TimelineProps {
  feed: ReturnType<typeof useTimelineFeed>;
  searchBarInset: number;
}

/** The transactions, below the cash flow of the last weeks. */
export function Timeline({ feed, searchBarInset }: TimelineProps) {
  const [i18n] = useI18n(timelineStrings);
  const isChartEnabled = useBetaFlags().isBetaFlagEnabled(BetaFlagName.TimelineChart);
  const chart = useChart(isChartEnabled);
  const showsChart = chart.status !== 'none' && feed.transactions.length > 0;
  const headerHeight = useScreenHeaderHeight();
  const chartHeight = useChartBlockHeight();
  const bottomInset = useTimelineBottomInset(searchBarInset);
  // An atom, so that another top day renders only the chart again, not the list.
  const [topDateState] = useState(() => atom<string | undefined>(undefined));
  const setTopDate = useSetAtom(topDateState);
  const store = useStore();
  const today = useToday();
  const isHighEnough = useDeviceValue(windowSize).height >= LEAST_HEIGHT_FOR_FLOATING;
  const isFloating = showsChart && isHighEnough;

  /** Touches pass through the chart, so that drags on it scroll the list. Taps must not open a row behind it. */
  function isBehindChart(y: number) {
    const { dataPoints, latestDate } = chart.data;
    if (!isFloating || y < headerHeight || y > headerHeight + chartHeight) return false;
    return requestedDay(dataPoints, today, store.get(topDateState) ?? latestDate).isInRange;
  }

  const scrollToTop = () => feed.list.current?.scrollToTop();
  const slot = showsChart && (
    <CashflowSlot
      chart={chart}
      topDateState={topDateState}
      onPressToday={isFloating ? scrollToTop : undefined}
    />
  );

  return (
    <DataStates
      state={feed.state}
      placeholder={
        <TimelineScreenSkeleton
          showChart={isChartEnabled}
          chartTitle={i18n.translate('chartTitle')}
        />
      }
    >
      {({ bankAccountsIncludingPredecessors }) => (
        <>
          <TransactionList
            ref={feed.list}
            scrollable
            transactions={feed.transactions}
            bankAccounts={bankAccountsIncludingPredecessors}
            header={isFloating ? undefined : slot}
            isCovered={isBehindChart}
            topInset={headerHeight + (isFloating ? chartHeight : 0)}
            bottomInset={bottomInset}
            prevMostRecentDate={feed.prevMostRecentDate}
            onTopDateChange={showsChart ? setTopDate : undefined}
            refetch={feed.refresh}
            nextPage={feed.nextPage}
          />
          {isFloating && <AboveTheList>{slot}</AboveTheList>}
          {showsChart && !isFloating && (
            <View style={[styles.belowHeader, { top: headerHeight }]}>
              <WayToToday chart={chart} topDateState={topDateState} onPress={scrollToTop} />
            </View>
          )}
        </>
      )}
    </DataStates>
  );
}

/** The state of the chart. With a single day there is no cash flow to show. */
function useChart(isEnabled: boolean) {
  const data = useCashflowTimelineChartData({ skip: !isEnabled });
  const hasData = data.dataPoints.length > 1;
  const reload = useChartReloadState({ ...data, hasData });
  // The list tells the failure.
  useReloadOnReturn(() => data.refetch().catch(() => {}), data.error);
  const status = reload.showSkeleton
    ? 'loading'
    : hasData
      ? 'ready'
      : reload.showErrorState
        ? 'failed'
        : 'none';
  return { status, data, onReload: reload.onReload } as const;
}

interface CashflowSlotProps {
  chart: ReturnType<typeof useChart>;
  topDateState: PrimitiveAtom<string | undefined>;
  onPressToday?: () => void;
}

function CashflowSlot({ chart, topDateState, onPressToday }: CashflowSlotProps) {
  const [i18n] = useI18n(timelineStrings);
  const title = i18n.translate('chartTitle');
  const topDate = useAtomValue(topDateState);

  if (chart.status === 'loading') return <CashflowTimelineChartPlaceholder title={title} />;
  if (chart.status === 'failed')
    return (
      <CashflowTimelineChartPlaceholder
        title={title}
        animate={false}
        testID="cashflow-timeline-chart-error"
        headerRight={
          <IconButton
            type="replay-outline"
            size="small"
            emphasis="tertiary"
            accessibilityLabel={i18n.translate('chartReloadAccessibilityLabel')}
            trackingName="CashflowTimelineChartErrorReloadButton"
            onPress={chart.onReload}
          />
        }
      />
    );
  return (
    <CashflowTimelineChart
      title={title}
      dataPoints={chart.data.dataPoints}
      selectedDate={topDate ?? chart.data.latestDate}
      todayLabel={i18n.translate('chartTodayButton')}
      onPressToday={onPressToday}
    />
  );
}

interface WayToTodayProps extends Omit<CashflowSlotProps, 'onPressToday'> {
  onPress: () => void;
}

/** Stays in its place when the chart has scrolled away with the list. */
function WayToToday({ chart, topDateState, onPress }: WayToTodayProps) {
  const [i18n] = useI18n(timelineStrings);
  const { dataPoints, latestDate } = chart.data;
  const { isInRange } = requestedDay(
    dataPoints,
    useToday(),
    useAtomValue(topDateState) ?? latestDate,
  );
  return (
    <ChartBlock>
      <TodayPill
        isShown={chart.status === 'ready' && !isInRange}
        label={i18n.translate('chartTodayButton')}
        onPress={onPress}
      />
    </ChartBlock>
  );
}

/**
 * On a phone the refresh control wraps the list, and its `zIndex` of 99 would put the list above the chart. In a
 * browser it is only the spinner, which belongs above the chart.
 */
const zIndex = process.env.EXPO_OS === 'web' ? 0 : 100;

/** Fades out rows that scroll below the floating elements. */
function AboveTheList({ children }: { children: ReactNode }) {
  const { colors } = useValtrioTheme();
  const headerHeight = useScreenHeaderHeight();
  const solid = headerHeight + CHART_TOP_GAP;
  const fade = `linear-gradient(to bottom, ${colors.bg} ${solid}px, ${withAlpha(colors.bg, 0)})`;
  return (
    <>
      <Box
        position="absolute"
        top={0}
        left={0}
        right={0}
        zIndex={zIndex}
        height={headerHeight + useChartBlockHeight()}
        style={[{ pointerEvents: 'none' }, gradient(fade)]}
      />
      <View style={[styles.belowHeader, { top: headerHeight }]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({
  belowHeader: { position: 'absolute', left: 0, right: 0, zIndex, pointerEvents: 'box-none' },
});
