import { render } from '@testing-library/react-native';
import {
  acceptsPress,
  debouncePresses,
  useDebouncedPresses,
  useDebouncedPressesAround,
} from './debouncePresses';
import { settlingTime } from './settlingTime.web';

const Stage = ({ name }: { name: string }) => void useDebouncedPresses(name);
const Dialog = ({ question }: { question?: string }) => void useDebouncedPressesAround(question);

test('presses are debounced at each new stage and around a dialog, but not when a screen unmounts', async () => {
  jest.useFakeTimers();
  settlingTime.set(400);
  const readAndPress = () => {
    const wasAccepted = acceptsPress();
    jest.advanceTimersByTime(400);
    return wasAccepted;
  };
  const form = await render(<Stage name="amount" />);
  expect(readAndPress()).toBe(false);
  await form.rerender(<Stage name="review" />);
  expect(readAndPress()).toBe(false);
  await form.unmount();
  expect(readAndPress()).toBe(true);

  const dialog = await render(<Dialog />);
  expect(readAndPress()).toBe(true);
  await dialog.rerender(<Dialog question="Discard?" />);
  expect(readAndPress()).toBe(false);
  await dialog.rerender(<Dialog />);
  expect(readAndPress()).toBe(false);
});

test('presses are debounced while the content moves, and for a moment afterwards', () => {
  jest.useFakeTimers();
  settlingTime.set(400);
  debouncePresses(5000);
  jest.advanceTimersByTime(1000);
  expect(acceptsPress()).toBe(false);
  debouncePresses();
  expect(acceptsPress()).toBe(false);
  jest.advanceTimersByTime(400);
  expect(acceptsPress()).toBe(true);
});
