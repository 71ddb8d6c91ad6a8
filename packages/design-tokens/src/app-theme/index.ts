export {
  type AppTheme,
  type ColorKey,
  type RadiusKey,
  type SpacingKey,
  type TextVariantKey,
  useValtrioTheme,
  valtrioButtonSizes,
  valtrioTheme,
} from './theme';
export {
  borderWithoutShadows,
  criticalInk,
  durations,
  type EffectStyle,
  type ShadowLayer,
  standardBezier,
  valtrioCustomSpacing,
} from './values';
