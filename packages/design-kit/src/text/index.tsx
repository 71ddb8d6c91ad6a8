/*
 * Makes the kit's text from the app's theme and wraps that one component for both animation
 * libraries, React Native's own and Reanimated.
 */
import { type AppTheme, createText, type TextProps as TextPropsOf } from '@ledgora/design-tokens';
import { PureComponent } from 'react';
import { Animated as ClassicAnimated } from 'react-native';
import Animated from 'react-native-reanimated';

export type TextProps = TextPropsOf<AppTheme>;

/** The text of every screen; it names a variant and, where it differs, a colour. */
export const Text = createText<AppTheme>();
export const BaseText = Text;

/**
 * Passes its props on unchanged; being pure, it skips a render when they are shallowly equal.
 */
class AnimatableText extends PureComponent<TextProps> {
  render() {
    return <Text {...this.props} />;
  }
}

export const AnimatedText = ClassicAnimated.createAnimatedComponent(AnimatableText);
export const ReanimatedText = Animated.createAnimatedComponent(Text);

export type { MarkedText } from './html';
export {
  BaseHtmlText,
  type HtmlTextProps,
  RichText,
  type RichTextProps,
  useTagStyles,
} from './RichText';
