export { type AppTheme, useValtrioTheme, valtrioButtonSizes, valtrioTheme } from './theme';
export {
  borderWithoutShadows,
  criticalInk,
  durations,
  type EffectStyle,
  type ShadowLayer,
  standardBezier,
  valtrioCustomSpacing,
} from './values';
