import { isGlyphName } from './glyphs';

test("an object's inherited property isn't a glyph name", () => {
  expect(['check', 'constructor'].map(isGlyphName)).toEqual([true, false]);
});
