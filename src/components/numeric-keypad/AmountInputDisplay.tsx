import { Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsKeypadBeside } from './KeypadForm';

/** The widths of the digits from 0 to 9 and of "$" in the app's font, in relation to its size. */
const widths = [0.63, 0.41, 0.61, 0.62, 0.65, 0.6, 0.62, 0.59, 0.62, 0.62, 0.65];

/** For other characters an estimate, rather too wide than too narrow. */
function widthOf(character: string) {
  const estimate = /[\p{Nd}\p{L}\p{Sc}]/u.test(character) ? 0.75 : 0.3;
  return widths['0123456789$'.indexOf(character)] ?? estimate;
}

const SMALLEST_USUAL_SIZE = 40;

/**
 * Large amounts get a smaller font, so that they stay on one line: a wrapped amount could be
 * misread.
 */
export function amountFont(value: string, room: number, isLow = false) {
  const digits = value.match(/\p{Nd}/gu)?.length ?? 0;
  const usualSize = isLow
    ? SMALLEST_USUAL_SIZE
    : Math.max(SMALLEST_USUAL_SIZE, 64 - 4 * Math.max(0, digits - 5));
  const letterSpacing = usualSize >= 56 ? -2 : -1.2;
  const characters = [...value];
  const width = characters.reduce((sum, character) => sum + widthOf(character), 0);
  const fontSize = Math.min(usualSize, (room - characters.length * letterSpacing) / width);
  return { fontSize, letterSpacing };
}

interface AmountInputDisplayProps {
  /** The formatted amount with its currency. */
  value: string;
  accessibilityLabel: string;
  accessibilityValue?: string;
  testID: string;
  /** Takes less height, for a page that needs it for something else. */
  isLow?: boolean;
}

export function AmountInputDisplay({
  value,
  isLow,
  accessibilityLabel,
  accessibilityValue = value,
  testID,
}: AmountInputDisplayProps) {
  const { spacing } = useValtrioTheme();
  const { left, right } = useSafeAreaInsets();
  const width = useDeviceValue(windowSize).width - left - right;
  const room = (useIsKeypadBeside() ? width / 2 : width) - 2 * spacing['400'];
  const font = amountFont(value, room, isLow);
  /** How far a comma reaches below a line that is as high as its font size. There it would be cut off. */
  const tip = Math.ceil(0.05 * font.fontSize);
  return (
    <Text
      testID={testID}
      variant="numberXLarge"
      {...font}
      lineHeight={font.fontSize + 2 * tip}
      style={{ marginVertical: -tip }}
      textAlign="center"
      includeFontPadding={false}
      allowFontScaling={false}
      numberOfLines={1}
      accessible
      accessibilityRole="text"
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ text: accessibilityValue }}
      accessibilityLiveRegion="polite"
    >
      {value}
    </Text>
  );
}
