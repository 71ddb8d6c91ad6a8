import { phone } from '@ledgora/platform';
import type { FontWeight } from '../kit-theme/typography';
import { valtrioColors as color } from './colors';

export const valtrioCustomSpacing = {
  '250': 10,
  '400': 16,
  '1400': 56,
  /** The smallest inset at the bottom of a screen, for phones that need less. */
  'special-safeViewInsetB': 24,
};

/** Each is 8 larger than the one before, so corners inside a padding of "200" stay parallel. */
export const valtrioBorderRadii = {
  'rounded-xxsm': 4,
  'rounded-xsm': 8,
  'rounded-sm': 12,
  'rounded-md': 20,
  'rounded-lg': 28,
  'rounded-full': 9999,
};

/** Durations of animations, in milliseconds. */
export const durations = { xsm: 100, sm: 160, md: 240, lg: 340 };

/** Starts fast and ends gently. */
export const standardBezier = [0.2, 0, 0, 1] as const;

export interface BaseTextVariant {
  fontSize: number;
  lineHeight: number;
  fontWeight: FontWeight;
  letterSpacing?: number;
}
const text = (fontSize: number, lineHeight: number, letterSpacing?: number): BaseTextVariant => ({
  fontSize,
  lineHeight,
  fontWeight: '400',
  ...(letterSpacing !== undefined && { letterSpacing }),
});

/** Lines are at least 1.21 times as high as their letters: anything lower cuts them off. */
export const valtrioCustomBaseTextVariants = {
  bodyMicro: text(8, 10),
  bodyMini: text(11, 14),
  bodySmall: text(13, 18),
  body: text(15, 20),
  titleMedium: text(17, 22, -0.3),
  titleLarge: text(22, 28, -0.5),
  numberMedium: text(28, 34, -0.8),
  numberLarge: text(36, 44, -1.1),
  displayLarge: text(44, 54, -1.5),
  numberXLarge: text(56, 68, -2),
};

/** Lengths in points. */
export interface ShadowLayer {
  offsetX: number;
  offsetY: number;
  blurRadius: number;
  spreadDistance: number;
  color: string;
  inset?: boolean;
}
export interface EffectStyle {
  /** Pressed cards move the first layer and switch the second. */
  boxShadow: readonly [ShadowLayer, ShadowLayer];
  outlineWidth?: number;
  outlineColor?: string;
}

const shadow = (offsetY: number, blurRadius: number, color: string): ShadowLayer => ({
  offsetX: 0,
  offsetY,
  blurRadius,
  spreadDistance: 0,
  color,
});
/** A line around the element; it takes no room. */
const ring = (spreadDistance: number, color: string): ShadowLayer => ({
  ...shadow(0, 0, color),
  spreadDistance,
});
const nothing = ring(0, 'rgba(0, 0, 0, 0)');
const inside = (layer: ShadowLayer): ShadowLayer => ({ ...layer, inset: true });

const effects = {
  'borders-subtle': [ring(1, color['border-subtle']), nothing],
  'borders-default': [ring(1, color['border-default']), nothing],
  'borders-strong': [ring(1, color['border-strong']), nothing],
  'borders-focus': [ring(1.5, color['surface-highlight']), ring(5, color['border-highlight'])],
  'borders-error': [ring(1, color['border-critical']), nothing],
  'borders-errorFocus': [
    ring(1.5, color['content-critical']),
    ring(5, color['border-critical-subtle']),
  ],
  'shadow-small': [
    shadow(1, 3, color['special-shadow-default']),
    ring(0.5, color['special-shadow-subtle']),
  ],
  'shadow-default': [
    shadow(3, 12, color['special-shadow-default']),
    ring(0.5, color['special-shadow-subtle']),
  ],
  'shadow-large': [
    shadow(12, 32, color['special-shadow-default']),
    ring(0.5, color['special-shadow-default']),
  ],
  'shadow-inverse-default': [
    shadow(8, 24, color['special-shadow-strong']),
    inside(ring(1, color['special-shadow-inverse-default'])),
  ],
  // Light falls on the upper edge of a coloured surface.
  'effects-highlight': [
    inside(shadow(1, 1, 'rgba(255, 255, 255, 0.28)')),
    inside(ring(1, 'rgba(0, 0, 0, 0.06)')),
  ],
} satisfies Record<string, [ShadowLayer, ShadowLayer]>;

/** Add it to a border that is drawn as a shadow: React Native supports those only from Android 9 on. */
export const borderWithoutShadows = (width: number, color: string) =>
  phone.version < 28 && { outlineWidth: width, outlineColor: color };

export const valtrioCustomEffectStyles = Object.fromEntries(
  Object.entries(effects).map(([name, boxShadow]) => {
    const [{ spreadDistance, color }] = boxShadow;
    const isBorder = name.startsWith('borders-');
    return [name, { boxShadow, ...(isBorder && borderWithoutShadows(spreadDistance, color)) }];
  }),
) as unknown as Record<keyof typeof effects, EffectStyle>;

/** For red letters on a light ground, where the theme's own "text-critical" can hardly be read. */
export const criticalInk = 'bg-fill-critical-hover';
