import Svg, { Path } from 'react-native-svg';
import { type GlyphName, outlinedGlyphs, solidGlyphs } from './glyphs';

export interface GlyphProps {
  name: GlyphName;
  /** A colour, not a key of the theme. */
  color?: string;
  size: number;
}

const outline = {
  fill: 'none',
  strokeWidth: 1.75,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const;

/** Browsers would squeeze it beside a long text. */
const rigid = { flexShrink: 0 };

/** One drawing of the icon set, in a square. */
export const Glyph = ({ name, color = '#000', size }: GlyphProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" style={rigid}>
    {name in solidGlyphs ? (
      <Path d={solidGlyphs[name as keyof typeof solidGlyphs]} fill={color} fillRule="evenodd" />
    ) : (
      <Path d={outlinedGlyphs[name as keyof typeof outlinedGlyphs]} stroke={color} {...outline} />
    )}
  </Svg>
);
