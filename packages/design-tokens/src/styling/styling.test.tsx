import { deviceSimulator } from '@ledgora/platform';
import { act, render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { createBox, createText, ThemeProvider } from '.';
import { defineTheme } from './baseTheme';

/** A phone enlarges texts while it draws them; in a browser the app does it. */
let mockIsPhone = false;
jest.mock('@ledgora/platform', () => {
  const platform = jest.requireActual('@ledgora/platform');
  const fontScaleLeftToApp = {
    ...platform.fontScale,
    get: () => (mockIsPhone ? 1 : platform.fontScale.get()),
  };
  return { ...platform, fontScaleLeftToApp };
});

const theme = defineTheme({
  colors: { text: 'black', dim: 'gray', paper: 'white' },
  spacing: { '0': 0, '200': 8, '400': 16 },
  borderRadii: { none: 0, round: 10 },
  borderWidth: { thin: 0.5 },
  textVariants: {
    defaults: { color: 'text' },
    body: { fontSize: 16, lineHeight: 20, fontWeight: '400' },
    note: { fontSize: 12, color: 'dim', backgroundColor: 'paper', borderRadius: 'round' },
  },
});
const Box = createBox<typeof theme>();
const Text = createText<typeof theme>();

const draw = (element: ReactElement) => {
  const drawn = render(element, { wrapper: (props) => <ThemeProvider theme={theme} {...props} /> });
  return { ...drawn, style: () => StyleSheet.flatten(screen.getByTestId('it').props.style) };
};
/** A key that a server or an old link may contain. */
const unknown = 'unknown' as never;

test.each<[string, ComponentProps<typeof Box>, object]>([
  [
    'keys stand for values of the theme',
    {
      padding: '400',
      gap: '0',
      borderRadius: 'round',
      borderWidth: 'thin',
      backgroundColor: 'paper',
    },
    { padding: 16, gap: 0, borderRadius: 10, borderWidth: 0.5, backgroundColor: 'white' },
  ],
  [
    'numbers and layout pass as they are',
    { marginTop: -3, borderWidth: 2, width: 400, flex: 1, alignItems: 'center', top: '50%' },
    { marginTop: -3, borderWidth: 2, width: 400, flex: 1, alignItems: 'center', top: '50%' },
  ],
  ['an unknown key gives no value', { padding: unknown, margin: '200' }, { margin: 8 }],
  [
    'style wins over keys',
    { backgroundColor: 'paper', padding: '200', style: [{ backgroundColor: 'red' }] },
    { backgroundColor: 'red', padding: 8 },
  ],
])('boxes: %s', (_, props, expected) => {
  expect(draw(<Box testID="it" {...props} />).style()).toEqual(expected);
});

test.each<[string, ComponentProps<typeof Text>, object]>([
  ['the default style', {}, { color: 'black' }],
  [
    'a variant lies over the defaults',
    { variant: 'note' },
    { color: 'gray', fontSize: 12, backgroundColor: 'white', borderRadius: 10 },
  ],
  [
    'single properties lie over the variant',
    { fontWeight: '500', color: 'dim', marginTop: '200', variant: 'body' },
    { color: 'gray', fontSize: 16, lineHeight: 20, fontWeight: '500', marginTop: 8 },
  ],
  ['unknown keys leave it readable', { variant: unknown, color: unknown }, { color: 'black' }],
])('texts: %s', (_, props, expected) => {
  expect(draw(<Text testID="it" {...props} />).style()).toEqual(expected);
});

test('other properties reach the view untouched', () => {
  const onLayout = () => {};
  draw(<Box testID="it" padding="200" onLayout={onLayout} accessibilityLabel="Balance" />);
  const { style, children, ...props } = screen.getByTestId('it').props;
  expect(props).toEqual({ testID: 'it', onLayout, accessibilityLabel: 'Balance' });
});

test.each([{ accessibilityViewIsModal: true }, { accessibilityLiveRegion: 'polite' }] as const)(
  'a phone keeps an empty box with %j',
  (props) => {
    draw(<Box testID="it" flex={1} {...props} />);
    expect(screen.getByTestId('it').props.collapsable).toBe(false);
  },
);

test('a new render with the same keys passes the same style object', () => {
  const element = () => <Text testID="it" variant="note" color="dim" marginTop="200" />;
  const { rerender } = draw(element());
  const before = screen.getByTestId('it').props.style;
  rerender(element());
  expect(screen.getByTestId('it').props.style).toBe(before);
});

test("texts grow with the user's text size, unless scaling is turned off", () => {
  const { style, rerender } = draw(<Text testID="it" variant="body" />);
  act(() => deviceSimulator.fontScale.set(2));
  expect(style()).toMatchObject({ fontSize: 32, lineHeight: 40 });
  rerender(
    <Text testID="it" variant="body" maxFontSizeMultiplier={1.5} style={{ fontSize: 10 }} />,
  );
  expect(style()).toMatchObject({ fontSize: 15, lineHeight: 30 });
  rerender(<Text testID="it" variant="body" allowFontScaling={false} />);
  expect(style()).toMatchObject({ fontSize: 16, lineHeight: 20 });
  act(() => deviceSimulator.fontScale.set(1));
});

test('the last digits of an account share a line with their dots', () => {
  act(() => deviceSimulator.fontScale.set(2));
  draw(<Text testID="it">Main · Wire ·· 4821</Text>);
  expect(screen.getByTestId('it').props.children).toBe('Main · Wire ··\u00a04821');
  act(() => deviceSimulator.fontScale.set(1));
});

test('texts that the phone enlarges are hyphenated, and have no line height of their own', () => {
  mockIsPhone = true;
  act(() => deviceSimulator.fontScale.set(2));
  const { style, rerender } = draw(
    <Text testID="it" variant="body">
      Wire ·· 4821
    </Text>,
  );
  expect(style()).toEqual({ color: 'black', fontSize: 16, fontWeight: '400' });
  expect(screen.getByTestId('it').props).toMatchObject({
    children: 'Wire ··\u00a04821',
    android_hyphenationFrequency: 'normal',
  });
  rerender(<Text testID="it" variant="body" allowFontScaling={false} />);
  expect(style()).toMatchObject({ lineHeight: 20 });
  // High lines have room for larger letters, and would be lower without their line height.
  rerender(<Text testID="it" variant="body" lineHeight={24} />);
  expect(style()).toMatchObject({ lineHeight: 24 });
  // The phone still enlarges the lines when the font size has reached its limit.
  rerender(<Text testID="it" variant="body" lineHeight={24} maxFontSizeMultiplier={1.3} />);
  expect(style()).not.toHaveProperty('lineHeight');
  act(() => deviceSimulator.fontScale.set(1));
  mockIsPhone = false;
});

// The type check fails here as soon as a wrong key compiles.
void [
  // @ts-expect-error
  <Box key="1" padding="300" />,
  // @ts-expect-error
  <Box key="2" backgroundColor="red" />,
  // @ts-expect-error
  <Text key="3" variant="title" />,
  // @ts-expect-error
  () => defineTheme({ ...theme, textVariants: { defaults: {}, bad: { color: 'red' } } }),
];
