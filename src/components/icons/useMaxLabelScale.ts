import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';

/** The width of a letter as a part of the font's size. */
const LETTER_WIDTH = 0.6;

/** How far the labels below a row of buttons can grow, all alike, before they touch. */
export function useMaxLabelScale(labels: readonly string[], buttonsInRow: number) {
  const { spacing, textVariants } = useValtrioTheme();
  const room = useDeviceValue(windowSize).width / buttonsInRow - spacing['600'];
  const longest = Math.max(...labels.map((label) => label.length));
  return Math.max(1, room / (longest * LETTER_WIDTH * textVariants['body+'].fontSize));
}
