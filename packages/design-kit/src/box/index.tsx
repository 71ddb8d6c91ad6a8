import { type AppTheme, type BoxProps as BoxPropsOf, createBox } from '@ledgora/design-tokens';
import { PureComponent } from 'react';
import { Animated as ClassicAnimated } from 'react-native';
import Animated from 'react-native-reanimated';

export { dropShadow } from './dropShadow';

export type BoxProps = BoxPropsOf<AppTheme>;

/** The box that every screen is laid out with. */
export const Box = createBox<AppTheme>();

class AnimatableBox extends PureComponent<BoxProps> {
  render() {
    return <Box {...this.props} />;
  }
}

/** For animations of React Native's own kind. */
export const AnimatedBox = ClassicAnimated.createAnimatedComponent(AnimatableBox);
/** For styles that are computed on the UI thread. */
export const ReanimatedBox = Animated.createAnimatedComponent(Box);
