import { PureComponent } from 'react';
import { Animated } from 'react-native';
import { Text, type TextProps } from './Text';

class AnimatableText extends PureComponent<TextProps> {
  render() {
    return <Text {...this.props} />;
  }
}

/** A text for animations of React Native's own kind. */
export const AnimatedText = Animated.createAnimatedComponent(AnimatableText);
