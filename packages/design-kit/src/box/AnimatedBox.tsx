import { PureComponent } from 'react';
import { Animated } from 'react-native';
import { Box, type BoxProps } from './Box';

class AnimatableBox extends PureComponent<BoxProps> {
  render() {
    return <Box {...this.props} />;
  }
}

/** A box for animations of React Native's own kind. */
export const AnimatedBox = Animated.createAnimatedComponent(AnimatableBox);
