import { renderHook } from '@testing-library/react-native';
import { useReloading } from '.';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the next attempt waits for the reload, retries it once, and then goes on without it', async () => {
  const answers: ((isThere: boolean) => void)[] = [];
  const load = () =>
    new Promise<void>((resolve, reject) => {
      answers.push((isThere) => (isThere ? resolve() : reject(new Error('cut'))));
    });
  const { result } = await renderHook(() => useReloading(load));
  const { reload, isUpToDate } = result.current;
  expect(isUpToDate()).toBe(true);

  void reload();
  const next = isUpToDate();
  answers[0]?.(false);
  await jest.advanceTimersByTimeAsync(0);
  expect(answers).toHaveLength(2);
  // The second answer never comes.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await next).toBe(false);

  const last = isUpToDate();
  await jest.advanceTimersByTimeAsync(0);
  answers[2]?.(true);
  expect(await last).toBe(true);
  expect(isUpToDate()).toBe(true);
});
