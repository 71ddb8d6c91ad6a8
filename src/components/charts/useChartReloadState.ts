import { useState } from 'react';

interface ChartQuery {
  error?: unknown;
  hasData: boolean;
  initialLoading: boolean;
  refetch: () => Promise<unknown>;
}

/** What stands in a chart's place, and the reload that a failed one offers. */
export function useChartReloadState({ error, hasData, initialLoading, refetch }: ChartQuery) {
  const [isReloading, setReloading] = useState(false);
  const showSkeleton = initialLoading || isReloading;

  async function onReload() {
    setReloading(true);
    // A failure shows by itself: the query reports it.
    await refetch().catch(() => {});
    setReloading(false);
  }
  return { showSkeleton, showErrorState: !!error && !hasData && !showSkeleton, onReload };
}
