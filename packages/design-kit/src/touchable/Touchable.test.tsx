import { monotonicClock } from '@ledgora/platform';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { Touchable } from './Touchable';

test('repeated presses act once in 750 ms, always with the latest handler', () => {
  jest.useFakeTimers();
  const pressedAt: number[] = [];
  const start = Date.now();
  const draw = (round: number, throttlingDisabled = false) => (
    <KitTestRoot>
      <Touchable
        throttlingDisabled={throttlingDisabled}
        onPress={() => pressedAt.push(round * 10_000 + Date.now() - start)}
      >
        <Text>Pay</Text>
      </Touchable>
    </KitTestRoot>
  );
  const { rerender } = render(draw(0));
  for (let i = 0; i < 10; i++) {
    fireEvent.press(screen.getByText('Pay'));
    jest.advanceTimersByTime(300);
  }
  expect(pressedAt).toEqual([0, 900, 1800, 2700]);

  rerender(draw(1));
  jest.advanceTimersByTime(450);
  fireEvent.press(screen.getByText('Pay'));
  expect(pressedAt.at(-1)).toBe(13_450);

  rerender(draw(2, true));
  fireEvent.press(screen.getByText('Pay'));
  fireEvent.press(screen.getByText('Pay'));
  expect(pressedAt.slice(-2)).toEqual([23_450, 23_450]);
  jest.useRealTimers();
});

function renderPay() {
  const pay = jest.fn();
  render(
    <Touchable onPress={pay}>
      <Text>Pay</Text>
    </Touchable>,
    { wrapper: KitTestRoot },
  );
  return pay;
}

test('taps that a busy phone delivers together count as one press', () => {
  jest.useFakeTimers();
  const pay = renderPay();
  jest.advanceTimersByTime(2000);
  for (const ago of [800, 0])
    fireEvent.press(screen.getByText('Pay'), {
      nativeEvent: { timestamp: monotonicClock.now() - ago },
    });
  expect(pay).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test("a button still works when the phone's clock was set back", () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-04T12:00:00Z') });
  const pay = renderPay();
  fireEvent.press(screen.getByText('Pay'));
  jest.advanceTimersByTime(1000);
  jest.setSystemTime(Date.parse('2026-03-04T11:00:00Z'));
  fireEvent.press(screen.getByText('Pay'));
  expect(pay).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
