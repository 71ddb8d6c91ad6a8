import Animated from 'react-native-reanimated';
import { Box } from './Box';

/** For styles that are computed on the UI thread. */
export const ReanimatedBox = Animated.createAnimatedComponent(Box);
