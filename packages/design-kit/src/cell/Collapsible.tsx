/*
 * Unmounts its content while collapsed, so state inside it is lost, and fades it in and out around
 * that.
 */
import type { ReactNode } from 'react';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';

/** Content that can be collapsed. */
export const Collapsible = ({
  collapsed = false,
  children,
}: {
  collapsed?: boolean;
  children?: ReactNode;
}) =>
  collapsed ? null : (
    <Animated.View entering={FadeIn.duration(160)} exiting={FadeOut.duration(100)}>
      {children}
    </Animated.View>
  );
