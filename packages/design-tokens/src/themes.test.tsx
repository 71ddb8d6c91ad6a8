import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import {
  AccessibilityInfo,
  AurelinConfiguration,
  createTheme,
  defaultMobileThemeTokens,
  getColors,
  ThemeProvider,
  theme,
  useAurelinTheme,
  useTheme,
  useValtrioTheme,
  valtrioTheme,
} from '.';
import {
  valtrioAurelinColorOverrides,
  valtrioColors,
  valtrioCustomColors,
} from './app-theme/tables';

const count = (group: object) => Object.keys(group).length;

test('the themes of the kit and the app have all expected keys', () => {
  const { iconColors, textColors, borderColors, backgroundColors, colors } = getColors();
  expect([iconColors, textColors, borderColors, backgroundColors, colors].map(count)).toEqual([
    17, 59, 25, 107, 217,
  ]);
  expect([theme.colors, theme.textVariants].map(count)).toEqual([241, 96]);
  expect([valtrioColors, valtrioAurelinColorOverrides, valtrioCustomColors].map(count)).toEqual([
    43, 55, 34,
  ]);
  expect([valtrioTheme.colors, valtrioTheme.textVariants].map(count)).toEqual([274, 112]);
  // Every one of them replaces a colour of the kit.
  expect(theme.colors).toMatchObject(
    Object.fromEntries(
      Object.keys(valtrioAurelinColorOverrides).map((name) => [name, expect.any(String)]),
    ),
  );
});

test("the kit's colours are those of the phone's token theme", () => {
  const { color } = defaultMobileThemeTokens;
  const taken = Object.entries(getColors().colors)
    .map(([name, value]) => [`color-${name}`, value])
    .filter(([token = '']) => token in color);
  expect(taken).toHaveLength(205);
  expect(color).toMatchObject(Object.fromEntries(taken));
});

test("the app's values override the kit's", () => {
  expect(theme.colors).toMatchObject({
    'aurelin-star': 'rgba(255, 235, 120, 1)',
    'bg-backdrop': 'rgba(0, 0, 0, 0.5)',
    'bg-fill-brand': 'rgba(48, 48, 48, 1)',
    'viz-next-text': 'rgba(48, 48, 48, 1)',
  });
  expect(valtrioTheme.colors).toMatchObject({
    'bg-fill-brand': 'rgba(0, 106, 255, 0.92)',
    'bg-surface-active': 'rgba(243, 243, 243, 1)',
    'border-critical': 'rgba(255, 56, 60, 0.5)',
    text: 'rgba(0, 0, 0, 0.96)',
  });
  expect(valtrioTheme.colors).not.toHaveProperty('content-highlight');
  expect(valtrioTheme.dimensions).toMatchObject({
    iconMedium: 24,
    iconMicro: 12,
    minimalHitArea: 48,
  });
  expect(valtrioTheme.borderRadii.full).toBe(valtrioTheme.borderRadii['rounded-full']);
  expect(valtrioTheme.borderRadii.large).toBe(12);
  expect(valtrioTheme.textVariants['body+']).toMatchObject({
    fontWeight: '500',
    letterSpacing: -0.2,
  });
  expect(valtrioTheme.textVariants['body-md/semibold/numeric']).toEqual({
    fontFamily: 'Inter',
    fontSize: 16,
    fontVariant: ['tabular-nums'],
    fontWeight: '600',
    letterSpacing: -0.2,
    lineHeight: 24,
  });
});

test("a theme can extend the kit's, and is used by everything inside its provider", () => {
  const roomy = createTheme({ spacing: { '400': 20 } });
  expect(roomy).toEqual({ ...theme, spacing: { ...theme.spacing, '400': 20 } });
  expect(roomy.colors).not.toBe(theme.colors);

  const wrapper = (props: PropsWithChildren) => <ThemeProvider theme={roomy} {...props} />;
  const { result } = renderHook(() => [useTheme(), useValtrioTheme(), useAurelinTheme()], {
    wrapper,
  });
  expect(result.current[0]).toBe(roomy);
  expect(result.current[1]).toBe(roomy);
  expect(result.current[2]).toBe(theme);
});

test("the kit's own theme uses heavier type while bold text is turned on", async () => {
  const { result } = renderHook(useAurelinTheme);
  await act(async () => {});
  await act(async () => deviceSimulator.boldText.set(true));
  const { textVariants, colors } = result.current;
  expect(textVariants['body-md'].fontWeight).toBe('600');
  expect(textVariants['body-md/medium'].fontWeight).toBe('700');
  expect(textVariants.code).toBe(theme.textVariants.code);
  expect(colors).toEqual(theme.colors);

  const another = renderHook(useAurelinTheme);
  await act(async () => {});
  expect(another.result.current).toBe(result.current);

  await act(async () => deviceSimulator.boldText.set(false));
  expect(result.current).toBe(theme);
});

test("if the phone can't tell whether bold text is on, texts stay normal and the error is logged", async () => {
  const failure = new Error('no answer');
  jest.spyOn(AccessibilityInfo, 'isBoldTextEnabled').mockRejectedValueOnce(failure);
  const errorLog = jest.fn();
  const wrapper = (props: PropsWithChildren) => (
    <AurelinConfiguration errorLog={errorLog} {...props} />
  );
  const { result } = renderHook(useAurelinTheme, { wrapper });
  await act(async () => {});
  expect(errorLog).toHaveBeenCalledWith(failure);
  expect(result.current).toBe(theme);
});

test.each([
  [27, { fontFamily: 'Inter-Bold', fontWeight: undefined }],
  [28, { fontFamily: 'Inter', fontWeight: '700' }],
])('Android API level %i finds its fonts', (version, font) => {
  jest.isolateModules(() => {
    const phone: typeof import('@ledgora/platform') = require('@ledgora/platform');
    phone.deviceSimulator.platformVersion.set(version);
    const { valtrioTheme: app }: typeof import('.') = require('.');
    const { fontFamily, fontWeight } = app.textVariants['heading-2xl'];
    expect({ fontFamily, fontWeight }).toEqual(font);
    expect(app.textVariants['body+']).toMatchObject({ fontFamily: 'Inter', fontWeight: '500' });
  });
});

test('a field with an error has a red border also on Android versions without shadows', () => {
  const borderAt = (version: number) => {
    let border = {};
    jest.isolateModules(() => {
      const phone: typeof import('@ledgora/platform') = require('@ledgora/platform');
      phone.deviceSimulator.platformVersion.set(version);
      const { valtrioTheme: app }: typeof import('.') = require('.');
      border = app.effectStyles['borders-error'];
    });
    return border;
  };
  const outline = { outlineWidth: 1, outlineColor: valtrioColors['border-critical'] };
  expect(borderAt(27)).toMatchObject(outline);
  expect(borderAt(28)).not.toHaveProperty('outlineWidth');
});
