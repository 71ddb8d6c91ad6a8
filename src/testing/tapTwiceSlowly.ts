import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { fireEvent, screen } from '@testing-library/react-native';

/**
 * Presses a button, and 900 ms later the one that has replaced it. Returns a function that presses
 * the second button again, 1.1 s after it appeared.
 */
export async function tapTwiceSlowly(first: string, second: string) {
  const button = await screen.findByRole('button', { name: first });
  const before = monotonicClock.now();
  await fireEvent.press(button);
  const next = await screen.findByRole('button', { name: second });
  const after = monotonicClock.now();
  deviceSimulator.settlingTime.set(400);
  // Waits until the mocked times below have passed, since they must not lie in the future.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  async function pressAt(time: number) {
    const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(time);
    await fireEvent.press(next);
    now.mockRestore();
  }
  await pressAt(before + 900);
  return () => pressAt(after + 1100);
}
