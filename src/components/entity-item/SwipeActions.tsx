import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { isValidElement, type ReactNode, useMemo } from 'react';
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  withSpring,
} from 'react-native-reanimated';
import { type ActionReveal, getActionRevealMetrics, MAX_ACTIONS } from './actionReveal';

const ACTION_SPRING_CONFIG = { damping: 18, mass: 0.7, stiffness: 220 };

interface SwipeActionsProps {
  actions: readonly ReactNode[];
  /** How far the row has moved; negative to the left. */
  translation: SharedValue<number>;
  /** A copy of `translation` for other parts of the row. */
  mirror: SharedValue<number>;
  /** An action got the keyboard focus, or lost it. */
  onFocus: () => void;
  onBlur: () => void;
}

/** The actions behind a row, which a swipe reveals. */
export function SwipeActions({ actions, translation, mirror, ...focus }: SwipeActionsProps) {
  const { spacing } = useValtrioTheme();
  const reveals = useMemo(
    () => getActionRevealMetrics(actions, spacing['100'], spacing['200']),
    [actions, spacing],
  );
  useAnimatedReaction(
    () => translation.value,
    (moved) => {
      mirror.value = moved;
    },
  );
  return (
    <Box {...focus} flexDirection="row" alignItems="center" gap="200" paddingLeft="200">
      {actions.slice(0, MAX_ACTIONS).map((action, i) => {
        const reveal = reveals[i];
        return (
          reveal && (
            <RevealedAction
              key={(isValidElement(action) && action.key) || `action-${i}`}
              reveal={reveal}
              translation={translation}
            >
              {action}
            </RevealedAction>
          )
        );
      })}
    </Box>
  );
}

interface RevealedActionProps {
  reveal: ActionReveal;
  translation: SharedValue<number>;
  children: ReactNode;
}

function RevealedAction({ reveal, translation, children }: RevealedActionProps) {
  const { center, revealWindow } = reveal;
  const style = useAnimatedStyle(() => {
    const revealed = Math.max(-translation.value, 0);
    const progress = Math.min(Math.max(revealed - center, 0), revealWindow) / revealWindow;
    return {
      opacity: progress,
      transform: [{ scale: withSpring(progress, ACTION_SPRING_CONFIG) }],
    };
  });
  return <Animated.View style={style}>{children}</Animated.View>;
}
