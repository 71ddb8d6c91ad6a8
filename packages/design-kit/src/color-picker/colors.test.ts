import { hexIsLight, isValidColor } from './colors';

test.each([
  ['#ED729E', true],
  ['#CF9D02', false],
  ['#98999A', false],
])('%s is light: %s', (color, isLight) => expect(hexIsLight(color)).toBe(isLight));

test.each([
  ['#aB09fF', true],
  ['#aB09fG', false],
  ['#12345', false],
  ['123456', false],
  ['#1234567', false],
  ['#123456\n', false],
  ['', false],
  [null, false],
])('%j is a colour: %s', (text, isColor) => expect(isValidColor(text)).toBe(isColor));
