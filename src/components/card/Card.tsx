import { Box, ComponentType, ReanimatedBox, type TrackingProps } from '@ledgora/design-kit';
import { type RadiusKey, type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import { type ReactNode, useMemo, useRef } from 'react';
import type { AccessibilityState } from 'react-native';
import Animated from 'react-native-reanimated';
import { SinglePressable } from '#components/tracked-pressable';
import type { GlowKind } from './glow';
import { ItemAnimationContext, noItemAnimation } from './itemAnimation';
import { PriorityGlow } from './PriorityGlow';
import { useCardAnimation } from './useCardAnimation';
import { usePressFeedback } from './usePressFeedback';

const grounds = {
  default: 'bg-surface',
  flat: 'bg-fill-tertiary',
  outline: undefined,
  fill: 'surface-elevated-strong',
  choice: 'surface-elevated-strong',
} as const;
export type CardVariant = keyof typeof grounds;

export interface CardProps extends TrackingProps {
  children: ReactNode;
  borderRadius?: RadiusKey;
  variant?: CardVariant;
  padding?: SpacingKey;
  glow?: GlowKind;
  onPress?: () => void;
  accessibilityLabel?: string;
  accessibilityState?: AccessibilityState;
}

/**
 * A rounded surface that can glow, animates its height and responds to presses. The kit's `Card`
 * only changes its colour.
 */
export function Card({
  children,
  borderRadius = 'extraExtraLarge',
  variant = 'default',
  padding,
  glow,
  onPress,
  ...pressable
}: CardProps) {
  const radius = useValtrioTheme().borderRadii[borderRadius];
  const ground = grounds[variant];
  const animation = useCardAnimation(children);
  const feedback = usePressFeedback(variant);
  const latestFeedback = useRef(feedback);
  latestFeedback.current = feedback;
  const { dismiss, prepareUpdate, snapshot } = animation;
  const actions = useMemo(
    () => ({
      dismiss,
      prepareUpdate,
      pressIn: () => latestFeedback.current.pressIn(),
      pressOut: () => latestFeedback.current.pressOut(),
    }),
    [dismiss, prepareUpdate],
  );

  const surface = (
    <ItemAnimationContext value={actions}>
      <ReanimatedBox
        backgroundColor={ground}
        borderRadius={borderRadius}
        borderCurve="continuous"
        style={[feedback.style, animation.shadowStyle]}
      >
        {glow && <PriorityGlow glow={glow} borderRadius={radius} backgroundColor={ground} />}
        <Animated.View style={[{ borderRadius: radius }, animation.clipStyle]}>
          <Box
            padding={padding}
            overflow="hidden"
            borderRadius={borderRadius}
            borderCurve="continuous"
            onLayout={animation.handleInnerLayout}
          >
            {children}
          </Box>
          {snapshot !== null && (
            <ItemAnimationContext value={noItemAnimation}>
              <Animated.View
                aria-hidden
                style={[
                  { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
                  animation.snapshotStyle,
                ]}
              >
                <Box padding={padding} overflow="hidden" borderRadius={borderRadius}>
                  {snapshot}
                </Box>
              </Animated.View>
            </ItemAnimationContext>
          )}
        </Animated.View>
      </ReanimatedBox>
    </ItemAnimationContext>
  );
  if (!onPress) return surface;
  return (
    <SinglePressable
      {...pressable}
      componentType={ComponentType.Card}
      onPress={onPress}
      onPressIn={actions.pressIn}
      onPressOut={actions.pressOut}
      // The frame that shows the keyboard's focus takes this shape.
      style={{ borderRadius: radius }}
    >
      {surface}
    </SinglePressable>
  );
}
