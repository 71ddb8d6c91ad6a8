import type { ReactNode, Ref } from 'react';
import { type HostInstance, View, type ViewProps, type ViewStyle } from 'react-native';
import type {
  BaseTheme,
  BorderWidthKeyOf,
  ColorKeyOf,
  RadiusKeyOf,
  SpacingKeyOf,
} from './baseTheme';
import {
  type borderWidthProps,
  boxSources,
  type colorProps,
  type layoutProps,
  type radiusProps,
  type spacingProps,
} from './styleProps';
import { useStyling } from './ThemeProvider';
import { lookUp, type Props, takeStyle } from './takeStyle';

/** The style properties of boxes and texts. Where the theme has a scale, they take its keys. */
export type BoxStyleProps<Theme extends BaseTheme> = {
  [Name in keyof typeof spacingProps]?: SpacingKeyOf<Theme> | number;
} & { [Name in keyof typeof colorProps]?: ColorKeyOf<Theme> } & {
  [Name in keyof typeof radiusProps]?: RadiusKeyOf<Theme> | number;
} & { [Name in keyof typeof borderWidthProps]?: BorderWidthKeyOf<Theme> | number } & {
  [Name in keyof typeof layoutProps]?: ViewStyle[Name];
};

export type BoxProps<Theme extends BaseTheme> = ViewProps &
  BoxStyleProps<Theme> & { ref?: Ref<HostInstance> };

/** Makes the box of a theme: a view that takes the theme's keys. Its `style` wins over them. */
export function createBox<Theme extends BaseTheme>() {
  return function Box(props: BoxProps<Theme>): ReactNode {
    const { theme, known } = useStyling();
    const make = (asked: Props) => lookUp(theme, boxSources, asked);
    // A phone leaves out boxes that draw nothing, and with them the presses that they keep away and the changes
    // that screen readers would say.
    const mustExist = props.accessibilityLiveRegion || props.accessibilityViewIsModal;
    return (
      <View
        {...(mustExist && { collapsable: false })}
        {...takeStyle(props, boxSources, known, 'box ', make)}
      />
    );
  };
}
