import { lucideGlyphs } from './glyphs.generated';
import { lineGlyphs, solidGlyphs } from './ownGlyphs';

/** Names under which some callers know a glyph that has another name here. */
const aliases = {
  ChevronDownIcon: lucideGlyphs['chevron-down'],
  ChevronUpIcon: lucideGlyphs['chevron-up'],
};

export const outlinedGlyphs = { ...lucideGlyphs, ...lineGlyphs, ...aliases };
export { solidGlyphs };

export type GlyphName = keyof typeof outlinedGlyphs | keyof typeof solidGlyphs;

export const glyphNames = [
  ...Object.keys(outlinedGlyphs),
  ...Object.keys(solidGlyphs),
].sort() as GlyphName[];

export const isGlyphName = (value: unknown): value is GlyphName =>
  typeof value === 'string' &&
  (Object.hasOwn(outlinedGlyphs, value) || Object.hasOwn(solidGlyphs, value));
