import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { fireEvent, screen } from '@testing-library/react-native';

/**
 * Presses a button, and 900 ms later the one that has come in its place. Gives what presses that one once
 * more, 1.1 s after it has come.
 */
export async function tapTwiceSlowly(first: string, second: string) {
  const button = await screen.findByRole('button', { name: first });
  const before = monotonicClock.now();
  await fireEvent.press(button);
  const next = await screen.findByRole('button', { name: second });
  const after = monotonicClock.now();
  deviceSimulator.settlingTime.set(400);
  // The clock is only ever put back: what happens at a press has happened when it is right again.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  async function pressAt(time: number) {
    const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(time);
    await fireEvent.press(next);
    now.mockRestore();
  }
  await pressAt(before + 900);
  return () => pressAt(after + 1100);
}
