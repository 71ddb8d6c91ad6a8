import { keyboardOffset } from './useKeyboardHeight';
import { setSafeAreaPaddingScript } from './useSafeAreaInjection';

test.each([
  [300, { bottomTabBarHeight: 50 }, 250],
  [300, { handleKeyboardInModal: true, navigationMode: 'button' }, 288],
  [300, { handleKeyboardInModal: true, navigationMode: 'gesture' }, 307],
  [300, { handleKeyboardInModal: true, navigationMode: 'gesture', bottomTabBarHeight: 50 }, 257],
  [300, { handleKeyboardInModal: true }, 300],
  [0, { handleKeyboardInModal: true, navigationMode: 'gesture', bottomTabBarHeight: 50 }, 0],
] as const)('a keyboard of %i points with %j moves the page up by %i', (height, options, offset) =>
  expect(keyboardOffset(height, 24, options)).toBe(offset),
);

test('a page receives the phone’s insets, and keeps those for modals', () => {
  const values = new Map<string, string>();
  const style = {
    getPropertyValue: (name: string) => values.get(name) ?? '',
    setProperty: (name: string, value: string) => values.set(name, value),
  };
  const run = (...args: Parameters<typeof setSafeAreaPaddingScript>) =>
    new Function('document', setSafeAreaPaddingScript(...args))({ documentElement: { style } });
  const setTo = (name: string) => values.get(`--mobile-bridge-safearea-${name}`);
  const insets = { top: 0, right: 0, bottom: 34.7, left: 0 };

  run(false, true, insets);
  expect([setTo('bottom'), setTo('modal-bottom')]).toEqual(['34px', '50px']);
  run(true, false, insets);
  run(false, true, { ...insets, bottom: 0 });
  expect([setTo('bottom'), setTo('modal-bottom')]).toEqual(['0px', '34px']);
});
