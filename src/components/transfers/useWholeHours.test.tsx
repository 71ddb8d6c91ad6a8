import { act, renderHook } from '@testing-library/react-native';
import { isBeforeAchSameDayCutoff, useWholeHours } from '.';

afterEach(() => jest.useRealTimers());

test('the end of an hour is noticed, also when the timer rings a moment before it', () => {
  jest.useFakeTimers({ now: new Date('2026-11-30T17:59:59Z') });
  const { result } = renderHook(() => {
    useWholeHours();
    return isBeforeAchSameDayCutoff();
  });
  expect(result.current).toBe(true);
  jest.setSystemTime(Date.now() - 1);
  act(() => jest.advanceTimersByTime(2000));
  expect(result.current).toBe(false);
});
