import { useState } from 'react';

interface ChartQuery {
  error?: unknown;
  hasData: boolean;
  initialLoading: boolean;
  refetch: () => Promise<unknown>;
}

/** Which state a chart shows, and how to reload it after a failure. */
export function useChartReloadState({ error, hasData, initialLoading, refetch }: ChartQuery) {
  const [isReloading, setReloading] = useState(false);
  const showSkeleton = initialLoading || isReloading;

  async function onReload() {
    setReloading(true);
    // The query's own `error` shows the failure.
    await refetch().catch(() => {});
    setReloading(false);
  }
  return { showSkeleton, showErrorState: !!error && !hasData && !showSkeleton, onReload };
}
