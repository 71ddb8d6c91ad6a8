/*
 * Makes the kit's text accept the animated styles of Reanimated.
 */
import Animated from 'react-native-reanimated';
import { Text } from './Text';

export const ReanimatedText = Animated.createAnimatedComponent(Text);
