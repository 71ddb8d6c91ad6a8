import { Box, Text } from '@ledgora/design-kit';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Card } from '#components/card';
import { BAR_CHART_HEIGHT } from './CashflowTimelineChartView';

export const CHART_TOP_GAP = 16;
export const HEADER_ROW_HEIGHT = 36;
export const CASHFLOW_CHART_HEIGHT = CHART_TOP_GAP + HEADER_ROW_HEIGHT + BAR_CHART_HEIGHT;

/** The title's row grows with large texts; the bars don't. */
const useRowHeight = () => HEADER_ROW_HEIGHT * Math.max(1, useDeviceValue(fontScale));
export const useChartBlockHeight = () => CASHFLOW_CHART_HEIGHT - HEADER_ROW_HEIGHT + useRowHeight();

/** Keeps the same height above the list for the chart and its placeholder. */
export const ChartBlock = ({ testID, children }: { testID?: string; children: ReactNode }) => (
  <Box
    testID={testID}
    height={useChartBlockHeight()}
    paddingHorizontal="400"
    style={styles.passing}
  >
    {children}
  </Box>
);

interface ChartCardProps {
  title: string;
  right?: ReactNode;
  children: ReactNode;
}

/** A title with optional content at its right, and the bars below. */
export const ChartCard = ({ title, right, children }: ChartCardProps) => (
  <Card>
    <Box backgroundColor="bg">
      <Box
        height={useRowHeight()}
        flexDirection="row"
        alignItems="flex-start"
        justifyContent="space-between"
        gap="200"
        paddingHorizontal="300"
        paddingTop="300"
      >
        <Text variant="body+" color="text" numberOfLines={1} flexShrink={1}>
          {title}
        </Text>
        {right}
      </Box>
      {children}
    </Box>
  </Card>
);

// React Native Web supports "box-none" only in style sheets.
const styles = StyleSheet.create({
  passing: { paddingTop: CHART_TOP_GAP, pointerEvents: 'box-none' },
});
