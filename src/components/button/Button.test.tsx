import { KitTestRoot } from '@ledgora/design-kit/testing';
import { debouncePresses, deviceSimulator, monotonicClock, notePress } from '@ledgora/platform';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Button } from './Button';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

const press = (timestamp?: number, pageY = 780) =>
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }), {
    nativeEvent: { timestamp, pageY },
  });

test('a button ignores presses until its promise has settled', async () => {
  const attempts: ((answer?: unknown) => void)[] = [];
  const retry = () => new Promise((resolve) => attempts.push(resolve));
  render(
    <KitTestRoot>
      <Button onPress={retry}>Retry</Button>
    </KitTestRoot>,
  );
  press();
  press();
  expect(attempts).toHaveLength(1);
  expect(screen.getByRole('button')).toBeBusy();

  await act(async () => attempts[0]?.());
  expect(screen.getByRole('button')).not.toBeBusy();
  press();
  expect(attempts).toHaveLength(2);
});

test.each([
  ['for a moment', false, 400, 780],
  ['for longer in the place of another button', true, 1000, 780],
  ['for a moment when the finger has moved there', true, 400, 480],
])('a new button ignores presses %s', (_howLong, debouncesLonger, rest, pressedBefore) => {
  jest.useFakeTimers();
  debouncePresses();
  notePress({ nativeEvent: { pageY: pressedBefore } });
  deviceSimulator.settlingTime.set(400);
  const onPress = jest.fn();
  render(
    <KitTestRoot>
      <Button onPress={onPress} debouncesLonger={debouncesLonger}>
        Retry
      </Button>
    </KitTestRoot>,
  );
  debouncePresses();
  jest.advanceTimersByTime(rest - 10);
  press();
  expect(onPress).not.toHaveBeenCalled();
  jest.advanceTimersByTime(10);
  // A busy phone delivers an earlier press late.
  press(monotonicClock.now() - 10);
  expect(onPress).not.toHaveBeenCalled();
  // This time stamp comes from another clock.
  press(Date.now());
  expect(onPress).toHaveBeenCalledTimes(1);
});
