export { BarChart } from './BarChart';
export type { BarPoint } from './barSlots';
export { ChartDegradedOverlay } from './ChartDegradedOverlay';
export { SKELETON_CHART_BAR_WIDTH, SkeletonChart, type SkeletonChartProps } from './SkeletonChart';
export { useChartReloadState } from './useChartReloadState';
