/*
 * Checks the length conversions, the media conditions and the finished themes against literal
 * values. The theme tests use the objects built when the modules load, so they cover the whole
 * path from px through rem and back.
 */
import { defaultMobileThemeTokens, getTheme, isTokenName, metaThemeDefault, themeDefault } from '.';
import { getMediaConditions, getTokenNames, rem, toEm, toPx, toPxs, toRem } from './units';

// Each row is converted while the table is built and compared as text. The last two show that
// numbers without a matching unit, such as those in rgba(), calc() and percentages, are left
// alone.
test.each([
  [toRem('9999px'), '624.9375rem'],
  [toRem('0.66px'), '0.04125rem'],
  [toRem('-2.5px'), '-0.15625rem'],
  [toRem('0px'), '0rem'],
  [toRem('1.5em'), '1.5rem'],
  [toPx('0.3125rem'), '5px'],
  [toPx('-0.0291em'), '-0.4656px'],
  [toEm('24px', 12), '2em'],
  [toEm('auto'), 'auto'],
  [
    rem('0px 1px 0px 0px rgba(0, 0, 0, 0.13) inset'),
    '0rem 0.0625rem 0rem 0rem rgba(0, 0, 0, 0.13) inset',
  ],
  [
    toPxs('calc(var(--a-space-100) * -1) 2rem 63.53% 4px'),
    'calc(var(--a-space-100) * -1) 32px 63.53% 4px',
  ],
])('lengths are converted: %s', (converted, expected) => {
  expect(converted).toBe(expected);
});

test('a range of widths ends just below the next one', () => {
  const conditions = getMediaConditions(themeDefault.breakpoints);
  // 490 / 16 = 30.625. The upper ends are 0.04px lower than a breakpoint: 489.96 / 16 = 30.6225
  // and 767.96 / 16 = 47.9975.
  expect(conditions['breakpoints-sm']).toEqual({
    up: '(min-width: 30.625em)',
    down: '(max-width: 30.6225em)',
    only: '(min-width: 30.625em) and (max-width: 47.9975em)',
  });
  // Nothing follows the widest breakpoint, so its range has no upper end.
  expect(conditions['breakpoints-xl'].only).toBe('(min-width: 90em)');
});

test('the base theme holds every token', () => {
  // The sum of the counts below; adding or removing a token changes both.
  expect(getTokenNames(themeDefault)).toHaveLength(399);
  const counts = Object.entries(themeDefault).map(([name, group]) => [
    name,
    Object.keys(group).length,
  ]);
  expect(Object.fromEntries(counts)).toEqual({
    border: 15,
    breakpoints: 5,
    color: 226,
    font: 31,
    height: 20,
    motion: 23,
    shadow: 23,
    space: 23,
    width: 20,
    zIndex: 13,
  });
  expect(themeDefault).toMatchObject({
    border: {
      'border-radius-100': '4px',
      'border-radius-full': '9999px',
      'border-width-0165': '0.66px',
    },
    color: {
      'color-bg': 'rgba(241, 241, 241, 1)',
      'color-bg-surface-disabled': 'rgba(0, 0, 0, 0.05)',
    },
    font: { 'font-size-275': '11px', 'font-letter-spacing-dense': '-0.13328px' },
    space: { 'space-050': '2px', 'space-card-padding': '16px' },
  });
  // Motion values skip the rem step, but lengths inside keyframes must still come out in px.
  expect(themeDefault.motion['motion-keyframes-appear-below']).toContain('calc(4px * -1)');
  expect(themeDefault.shadow['shadow-200']).toMatch(
    /^0px 8px 10px -5px rgba\(0, 0, 0, 0\.08\), 0px 5px/,
  );

  // 4px / 16 = 0.25rem. Unlike `themeDefault`, this form also keeps references unfilled.
  expect(metaThemeDefault.border['border-radius-100']?.value).toBe('0.25rem');
  expect(metaThemeDefault.space['space-card-padding']?.value).toBe('var(--a-space-400)');
  // A token name needs its full prefix, and the name of a group doesn't count.
  expect(['color-bg', 'z-index-12', 'bg', 'border'].map(isTokenName)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test('a theme merges its partial themes over the base, without changing another theme', () => {
  const dark = getTheme('dark-mobile-experimental');
  // The first two come from the dark partial, the third from the base, since the partial doesn't
  // name it.
  expect(dark.color).toMatchObject({
    'color-scheme': 'dark',
    'color-bg': 'rgba(26, 26, 26, 1)',
    'color-bg-fill-critical': 'rgba(199, 10, 36, 1)',
  });
  // Set by the mobile partial, which is merged after the dark one.
  expect(dark.font['font-weight-bold']).toBe('700');
  expect(dark.shadow['shadow-bevel-100']).toContain('rgba(204, 204, 204, 0.16)');

  // Writes into one result to prove that no group is shared with other themes.
  dark.color['color-bg'] = 'spoilt';
  expect(getTheme('light')).toEqual(themeDefault);
  // `font-weight-semibold` isn't listed although the mobile partial sets it, so the base must hold
  // 600 as well.
  expect(defaultMobileThemeTokens).toEqual({
    ...themeDefault,
    font: {
      ...themeDefault.font,
      'font-weight-regular': '400',
      'font-weight-medium': '500',
      'font-weight-bold': '700',
      'font-letter-spacing-densest': '-0.54px',
      'font-letter-spacing-denser': '-0.3px',
      'font-letter-spacing-dense': '-0.2px',
    },
  });
  // The cast gets an unknown name past the compiler to reach the check at run time.
  expect(() => getTheme('sepia' as 'light')).toThrow('sepia');
});
