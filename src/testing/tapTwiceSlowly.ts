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
  // A busy phone tells late of a press, and when it was.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  const pressAt = (timestamp: number) => fireEvent.press(next, { nativeEvent: { timestamp } });
  await pressAt(before + 900);
  return () => pressAt(after + 1100);
}
