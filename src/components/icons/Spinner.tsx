import { isProbatoRunning } from '@ledgora/design-kit';
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Icon, type IconProps } from './Icon';

const turn = { duration: 1200, easing: Easing.linear };

export function Spinner({
  color = 'content-disabled',
  accessibilityLabel = 'Loading',
  ...icon
}: Omit<IconProps, 'type'> & { accessibilityLabel?: string }) {
  const angle = useSharedValue(0);
  useEffect(() => {
    if (isProbatoRunning()) return;
    angle.value = withRepeat(withTiming(360, turn), -1);
    return () => cancelAnimation(angle);
  }, [angle]);
  const rotation = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }));

  return (
    <Animated.View role="progressbar" aria-label={accessibilityLabel} style={rotation}>
      <Icon type="loading" color={color} {...icon} />
    </Animated.View>
  );
}
