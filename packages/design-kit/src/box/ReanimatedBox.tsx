import Animated from 'react-native-reanimated';
import { Box } from './Box';

/** A box for styles that are computed on the UI thread. */
export const ReanimatedBox = Animated.createAnimatedComponent(Box);
