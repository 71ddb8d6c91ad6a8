import { act, renderHook } from '@testing-library/react-native';
import { useChartReloadState } from './useChartReloadState';

test('a chart that failed offers a reload; when that fails too, it offers it again', async () => {
  let fail = (_error: Error) => {};
  const refetch = () => new Promise((_, reject) => (fail = reject));
  const failed = { error: new Error('offline'), hasData: false, initialLoading: false, refetch };
  const { result, rerender } = renderHook(useChartReloadState, { initialProps: failed });
  expect(result.current).toMatchObject({ showSkeleton: false, showErrorState: true });

  await act(async () => void result.current.onReload());
  expect(result.current).toMatchObject({ showSkeleton: true, showErrorState: false });
  await act(async () => fail(new Error('still offline')));
  expect(result.current).toMatchObject({ showSkeleton: false, showErrorState: true });

  // Loaded data stays visible after a failure.
  rerender({ ...failed, hasData: true });
  expect(result.current).toMatchObject({ showSkeleton: false, showErrorState: false });
});
