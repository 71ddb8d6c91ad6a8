import { phone } from '@ledgora/platform';
import type { TextStyle } from 'react-native';

export type FontWeight = '400' | '500' | '600' | '700';
export type FontFamilies = Readonly<Record<FontWeight, string>>;

/** Android 8 only finds a font weight by a family name of its own. */
export const isOldAndroidAPI =
  phone.os === 'android' && (phone.version === 26 || phone.version === 27);

export const individualFontFamilies: FontFamilies = {
  '400': 'Inter-Regular',
  '500': 'Inter-Medium',
  '600': 'Inter-SemiBold',
  '700': 'Inter-Bold',
};
export const singleFontFamilies: FontFamilies = {
  '400': 'Inter',
  '500': 'Inter',
  '600': 'Inter',
  '700': 'Inter',
};

const size = {
  275: 11,
  300: 12,
  325: 13,
  350: 14,
  400: 16,
  450: 18,
  500: 20,
  550: 22,
  600: 24,
  750: 30,
  800: 32,
  900: 36,
  1000: 40,
};
const lineHeight = { 300: 12, 400: 16, 500: 20, 600: 24, 700: 28, 800: 32, 1000: 40, 1200: 48 };
const letterSpacing = { densest: -0.54, denser: -0.3, dense: -0.2, normal: 0 };
const weight = { regular: '400', medium: '500', semibold: '600', bold: '700' } as const;

export interface TypeStyle
  extends Pick<TextStyle, 'fontWeight' | 'letterSpacing' | 'textDecorationLine' | 'fontVariant'> {
  fontFamily: string;
  fontSize: number;
  lineHeight: number;
}
interface VariantOptions {
  fontFamilies: FontFamilies;
  /** Whether styles name their weight, or only the family of that weight. */
  useFontWeightValue?: boolean;
  fontWeightAdjuster?: (weight: FontWeight) => FontWeight;
}
type Modifier = 'underline' | 'numeric' | 'medium' | 'semibold';

export function VariantFactory({
  fontFamilies,
  useFontWeightValue = true,
  fontWeightAdjuster = (designed) => designed,
}: VariantOptions) {
  const weighted = (designed: FontWeight) => {
    const fontWeight = fontWeightAdjuster(designed);
    return { fontFamily: fontFamilies[fontWeight], ...(useFontWeightValue && { fontWeight }) };
  };
  const modifiers: Record<Modifier, () => TextStyle> = {
    underline: () => ({ textDecorationLine: 'underline' }),
    numeric: () => ({ fontVariant: ['tabular-nums'] }),
    medium: () => weighted(weight.medium),
    semibold: () => weighted(weight.semibold),
  };
  return {
    variant: (
      fontSize: number,
      lineHeight: number,
      letterSpacing: number,
      designed: FontWeight,
    ): TypeStyle => ({
      ...weighted(designed),
      fontSize,
      lineHeight,
      ...(letterSpacing !== 0 && { letterSpacing }),
    }),
    modify: <Style extends TextStyle>(style: Style, words: readonly string[]): Style =>
      Object.assign({ ...style }, ...words.map((word) => modifiers[word as Modifier]?.())),
  };
}

export function Typography({ variant, modify }: ReturnType<typeof VariantFactory>) {
  const { denser, dense, normal } = letterSpacing;
  const { regular, medium, semibold, bold } = weight;
  const bodyLarge = variant(size[450], lineHeight[600], dense, regular);
  const bodyMedium = variant(size[400], lineHeight[600], dense, regular);
  const bodySmall = variant(size[350], lineHeight[500], dense, regular);
  const bodyExtraSmall = variant(size[300], lineHeight[400], normal, medium);

  return {
    fontSizes: size,
    lineHeights: lineHeight,
    letterSpacings: letterSpacing,
    textVariants: {
      'heading-2xl': variant(size[600], lineHeight[800], denser, bold),
      'heading-xl': variant(size[550], lineHeight[800], dense, bold),
      'heading-lg': variant(size[500], lineHeight[600], dense, semibold),
      'heading-md': variant(size[400], lineHeight[500], dense, semibold),
      'heading-sm': variant(size[350], lineHeight[500], dense, semibold),
      'heading-xs': variant(size[300], lineHeight[400], normal, semibold),
      'body-lg': bodyLarge,
      'body-lg/underline': modify(bodyLarge, ['underline']),
      'body-lg/medium': modify(bodyLarge, ['medium']),
      'body-lg/semibold': modify(bodyLarge, ['semibold']),
      'body-md': bodyMedium,
      'body-md/underline': modify(bodyMedium, ['underline']),
      'body-md/medium': modify(bodyMedium, ['medium']),
      'body-md/semibold': modify(bodyMedium, ['semibold']),
      'body-md/semibold/numeric': modify(bodyMedium, ['semibold', 'numeric']),
      'body-md/numeric': modify(bodyMedium, ['numeric']),
      'body-md/medium/numeric': modify(bodyMedium, ['medium', 'numeric']),
      'body-sm': bodySmall,
      'body-sm/underline': modify(bodySmall, ['underline']),
      'body-sm/medium': modify(bodySmall, ['medium']),
      'body-sm/medium/underline': modify(bodySmall, ['medium', 'underline']),
      'body-sm/semibold': modify(bodySmall, ['semibold']),
      'body-sm/numeric': modify(bodySmall, ['numeric']),
      'body-xs': bodyExtraSmall,
      'body-xs/semibold': modify(bodyExtraSmall, ['semibold']),
    },
  };
}

/** The fonts as this Android version finds them. */
export const platformFonts = {
  fontFamilies: isOldAndroidAPI ? individualFontFamilies : singleFontFamilies,
  useFontWeightValue: !isOldAndroidAPI,
};
