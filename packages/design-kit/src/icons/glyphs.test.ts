import { isGlyphName } from './glyphs';

test('an inherited property of objects is no glyph name', () => {
  expect(['check', 'constructor'].map(isGlyphName)).toEqual([true, false]);
});
