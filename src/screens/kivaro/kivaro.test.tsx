import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook } from '@testing-library/react-native';
import { handleKivaroNavigate } from './handleKivaroNavigate';
import { useKivaroAnimatedKeyboardHeight } from './useKivaroAnimatedKeyboardHeight';

beforeEach(() => deviceSimulator.reset());

test('the assistant can open safe addresses outside the app, and no others', async () => {
  const dispatch = jest.fn();
  const targets = ['', undefined, 'HTTPS://harbor.example/', 'tel:+12075550142'];
  for (const target of [...targets, 'javascript:alert(1)', 'com.vendrix.ledgora://auth'])
    await handleKivaroNavigate(target, { dispatch });
  expect(deviceSimulator.links.opened.get()).toEqual([
    'HTTPS://harbor.example/',
    'tel:+12075550142',
  ]);
  expect(dispatch).not.toHaveBeenCalled();
});

test('the page gets the keyboard’s final height, and right away the next time', async () => {
  jest.useFakeTimers();
  const heights: number[] = [];
  await renderHook(() => useKivaroAnimatedKeyboardHeight((height) => heights.push(height)));
  const move = (height: number) => act(async () => deviceSimulator.keyboardHeight.set(height));
  await move(280);
  await move(290);
  await move(300);
  expect(heights).toEqual([280]);
  await act(async () => jest.advanceTimersByTime(100));
  await move(0);
  await move(280);
  expect(heights).toEqual([280, 300, 0, 300]);
  await move(0);
  await act(async () => jest.advanceTimersByTime(100));
  expect(heights.at(-1)).toBe(0);
  jest.useRealTimers();
});
