import { KitTestRoot } from '@ledgora/design-kit/testing';
import { deviceSimulator, settle } from '@ledgora/platform';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Button } from './Button';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

const press = () => fireEvent.press(screen.getByRole('button', { name: 'Retry' }));

test('a button waits for what it has started', async () => {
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

test('what has just appeared takes no press for a moment', () => {
  jest.useFakeTimers();
  deviceSimulator.settlingTime.set(400);
  const onPress = jest.fn();
  render(
    <KitTestRoot>
      <Button onPress={onPress}>Retry</Button>
    </KitTestRoot>,
  );
  settle();
  jest.advanceTimersByTime(390);
  press();
  expect(onPress).not.toHaveBeenCalled();
  jest.advanceTimersByTime(10);
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
});
