import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Box, ReanimatedBox } from '../box';
import { type GlyphName, Icon } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';

interface CaretProps {
  isFocused: boolean;
  color: ColorKey;
}

const FADE = { duration: 100 };
const PAUSE_MS = 200;

/** Points down, and up while its menu is open. */
export function AnimatedCaretIcon({ isFocused, color }: CaretProps) {
  const { fontScale } = useTextScaleSettings();
  const side = useTheme().dimensions.iconMedium * fontScale;
  return (
    <Box width={side} height={side}>
      <Caret type="caret-down" isShown={!isFocused} color={color} />
      <Caret type="caret-up" isShown={isFocused} color={color} />
    </Box>
  );
}

function Caret({ isShown, ...icon }: { type: GlyphName; isShown: boolean; color: ColorKey }) {
  const opacity = useSharedValue(isShown ? 1 : 0);
  useEffect(() => {
    // The old icon fades out before the new one fades in.
    opacity.value = isShown ? withDelay(PAUSE_MS, withTiming(1, FADE)) : withTiming(0, FADE);
  }, [isShown, opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <ReanimatedBox position="absolute" top={0} left={0} style={style}>
      <Icon size="medium" {...icon} />
    </ReanimatedBox>
  );
}

export interface PickerSelectIconProps {
  focused?: boolean;
  color?: ColorKey;
  /** The user chooses on a separate screen. */
  opensInModal?: boolean;
}

export const PickerSelectIcon = ({
  focused = false,
  color = 'icon',
  opensInModal = false,
}: PickerSelectIconProps) =>
  opensInModal ? (
    <Icon type="chevron-right" size="medium" color={color} />
  ) : (
    <AnimatedCaretIcon isFocused={focused} color={color} />
  );

export const MobileSelectMinorIcon = ({
  fill,
  ...size
}: {
  width: number;
  height: number;
  fill: string;
}) => (
  <Svg viewBox="0 0 20 20" fill="none" {...size}>
    <Path
      fillRule="evenodd"
      clipRule="evenodd"
      fill={fill}
      d="M10.572 3.237a.807.807 0 0 0-1.144 0L5.38 7.285a.809.809 0 1 0 1.145 1.144L10 4.954l3.475 3.475a.809.809 0 1 0 1.145-1.144l-4.048-4.048ZM9.428 16.763a.807.807 0 0 0 1.145 0l4.047-4.048a.809.809 0 1 0-1.145-1.144L10 15.046 6.525 11.57a.809.809 0 1 0-1.145 1.144l4.048 4.048Z"
    />
  </Svg>
);
