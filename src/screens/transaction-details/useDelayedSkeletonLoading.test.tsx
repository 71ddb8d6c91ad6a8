import { act, renderHook } from '@testing-library/react-native';
import type { ScreenData } from '#components/screen-data';
import { useDelayedSkeletonLoading } from './useDelayedSkeletonLoading';

type Status = ScreenData<unknown>['status'];

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[loadsInMs: number, end: Status, seen: string]>([
  [150, 'ready', 'blank to 150, then content'],
  [250, 'ready', 'blank to 200, skeleton to 500, then content'],
  [800, 'ready', 'blank to 200, skeleton to 800, then content'],
  [250, 'failed', 'blank to 200, skeleton to 250, then content'],
])('a load of %i ms that ends as %s shows: %s', async (loadsInMs, end, seen) => {
  const { result, rerender } = await renderHook(
    ({ status }: { status: Status }) => useDelayedSkeletonLoading(status),
    { initialProps: { status: 'loading' } },
  );
  const shown = () => {
    if (result.current.showLoadingSkeleton) return 'skeleton';
    return result.current.showLoadingBlank ? 'blank' : 'content';
  };
  const changes: string[] = [];
  let before = shown();
  for (let time = 50; time <= 1000; time += 50) {
    await act(async () => jest.advanceTimersByTime(50));
    if (time === loadsInMs) await rerender({ status: end });
    if (shown() !== before) changes.push(`${before} to ${time}`);
    before = shown();
  }
  expect([...changes, `then ${before}`].join(', ')).toBe(seen);
});
