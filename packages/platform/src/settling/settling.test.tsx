import { render } from '@testing-library/react-native';
import { isSettled, useSettling, useSettlingAround } from './settling';
import { settlingTime } from './settlingTime.web';

const Stage = ({ name }: { name: string }) => void useSettling(name);
const Dialog = ({ question }: { question?: string }) => void useSettlingAround(question);

test('presses rest at each new stage and around a dialog, but not when a screen has gone', async () => {
  jest.useFakeTimers();
  settlingTime.set(400);
  const readAndPress = () => {
    const wasSettled = isSettled();
    jest.advanceTimersByTime(400);
    return wasSettled;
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
