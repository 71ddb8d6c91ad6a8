import type { TextStyle } from 'react-native';
import { Easing } from 'react-native-reanimated';
import { type FontFamilies, singleFontFamilies } from '../kit-theme/typography';
import {
  type BaseTextVariant,
  valtrioCustomBaseTextVariants as base,
  standardBezier,
  valtrioBorderRadii,
} from './values';

export { valtrioAurelinColorOverrides, valtrioColors, valtrioCustomColors } from './colors';

export function valtrioVariantFactory({
  fontFamilies,
  useFontWeightValue = true,
}: {
  fontFamilies?: FontFamilies;
  useFontWeightValue?: boolean;
}) {
  const weighted = (fontWeight: BaseTextVariant['fontWeight']) => ({
    ...(fontFamilies && { fontFamily: fontFamilies[fontWeight] }),
    ...(useFontWeightValue && { fontWeight }),
  });
  return {
    createVariant: ({ fontWeight, ...sizes }: BaseTextVariant) => ({
      ...weighted(fontWeight),
      ...sizes,
    }),
    withMediumWeight: <Style extends TextStyle>(style: Style) => ({ ...style, ...weighted('500') }),
    withBoldWeight: <Style extends TextStyle>(style: Style) => ({ ...style, ...weighted('700') }),
  };
}

const { createVariant, withMediumWeight } = valtrioVariantFactory({
  fontFamilies: singleFontFamilies,
});
/** The plain style and the same in medium weight. */
const body = createVariant(base.body);
const bodyMini = createVariant(base.bodyMini);
const bodySmall = createVariant(base.bodySmall);
const numberMedium = createVariant(base.numberMedium);
const titleLarge = createVariant(base.titleLarge);
const titleMedium = createVariant(base.titleMedium);

export const valtrioCustomTextVariants = {
  body,
  'body+': { ...withMediumWeight(body), letterSpacing: -0.2 },
  'bodyMicro+': withMediumWeight(createVariant(base.bodyMicro)),
  bodyMini,
  'bodyMini+': withMediumWeight(bodyMini),
  bodySmall,
  'bodySmall+': withMediumWeight(bodySmall),
  displayLarge: createVariant(base.displayLarge),
  numberLarge: createVariant(base.numberLarge),
  numberMedium,
  'numberMedium+': withMediumWeight(numberMedium),
  numberXLarge: createVariant(base.numberXLarge),
  titleLarge,
  'titleLarge+': withMediumWeight(titleLarge),
  titleMedium,
  'titleMedium+': withMediumWeight(titleMedium),
};

export const valtrioCustomBorderRadii = valtrioBorderRadii;
export const valtrioAurelinBorderRadiiOverrides = {
  medium: valtrioBorderRadii['rounded-xsm'],
  extraLarge: valtrioBorderRadii['rounded-sm'],
  extraExtraLarge: valtrioBorderRadii['rounded-md'],
  full: valtrioBorderRadii['rounded-full'],
};

export const valtrioAurelinDimensionsOverride = {
  iconExtraSmall: 8,
  iconMicro: 12,
  iconSmall: 16,
  iconMedium: 24,
  icon: 36,
  iconLarge: 72,
  androidSystemDefault: 24,
  avatarExtraSmall: 16,
  avatarSmall: 24,
  avatarMedium: 28,
  avatarLarge: 44,
};

export const easings = { standard: Easing.bezier(...standardBezier) };
