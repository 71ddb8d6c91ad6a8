import type { AppTheme } from '@ledgora/design-tokens';
import { windowSize } from '@ledgora/platform';
import { BUTTON_SIZE } from '#components/icons';

const ceilToNearestPixel = (length: number) => {
  const { pixelRatio } = windowSize.get();
  return Math.ceil(length * pixelRatio) / pixelRatio;
};

/** The height of the amount's line. */
export const getTransactionDetailsScaledAmountHeight = (
  { textVariants, spacing }: AppTheme,
  scale: number,
) => ceilToNearestPixel(textVariants.numberLarge.lineHeight * scale) + 2 * spacing['050'];

export function getTransactionDetailsAccountCardHeight(
  { textVariants, spacing, dimensions }: AppTheme,
  fontScale: number,
  { hasSubtitle = false } = {},
) {
  const title = ceilToNearestPixel(textVariants['body+'].lineHeight * fontScale);
  const subtitle = ceilToNearestPixel(textVariants.bodySmall.lineHeight * fontScale);
  const text = title + (hasSubtitle ? subtitle : 0);
  return 2 * spacing['300'] + Math.max(dimensions.avatarLarge, text);
}

/** The height that every transaction needs at least, for its amount and two accounts. */
export function getTransactionDetailsBaselineHeight(theme: AppTheme, fontScale: number) {
  const { spacing } = theme;
  const header = spacing['400'] + BUTTON_SIZE.medium + spacing['special-safeViewInsetB'];
  const amount =
    spacing['400'] +
    getTransactionDetailsScaledAmountHeight(theme, fontScale) +
    spacing['200'] +
    spacing['800'];
  const route =
    getTransactionDetailsAccountCardHeight(theme, fontScale, { hasSubtitle: true }) +
    getTransactionDetailsAccountCardHeight(theme, fontScale) +
    2 * spacing['100'];
  return header + amount + spacing['400'] + route + spacing['400'];
}
