export { Glyph, type GlyphProps } from './Glyph';
export { type GlyphName, glyphNames, isGlyphName } from './glyphs';
export * from './Icon';
