import { Box, ReanimatedBox } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDebouncedPresses } from '@ledgora/platform';
import { type ReactNode, useEffect, useState } from 'react';
import Animated, { Keyframe } from 'react-native-reanimated';
import { useComingIn } from '#components/motion';

const SLIDE = 16;

interface HorizontalSwapProps {
  index: number;
  items: readonly ReactNode[];
  /** Panels are as wide as the swap instead of centred. */
  fullWidth?: boolean;
  fullHeight?: boolean;
}

/** Shows one panel of several. The next one slides in from its side. */
export function HorizontalSwap({
  index,
  items,
  fullWidth = false,
  fullHeight = false,
}: HorizontalSwapProps) {
  const [shown, setShown] = useState(index);
  const direction = Math.sign(index - shown);
  useDebouncedPresses(index);

  // The old panel stays mounted for one frame, so that its exit animation can run.
  useEffect(() => {
    if (direction === 0) return;
    const frame = requestAnimationFrame(() => setShown(index));
    return () => cancelAnimationFrame(frame);
  }, [direction, index]);

  const panel = (i: number) => (
    <Panel
      key={`panel-${i}`}
      // The side from which the panel comes, or to which it leaves.
      side={direction}
      isLeaving={i !== index}
      fullWidth={fullWidth}
      fullHeight={fullHeight}
    >
      {items[i]}
    </Panel>
  );

  return (
    <Box
      alignSelf="stretch"
      flex={fullHeight ? 1 : undefined}
      alignItems={fullWidth ? 'stretch' : 'center'}
    >
      {direction !== 0 && panel(shown)}
      {panel(index)}
    </Box>
  );
}

interface PanelProps extends Required<Pick<HorizontalSwapProps, 'fullWidth' | 'fullHeight'>> {
  side: number;
  isLeaving: boolean;
  children: ReactNode;
}

function Panel({ side, isLeaving, fullWidth, fullHeight, children }: PanelProps) {
  const { durations, easings } = useValtrioTheme();
  const coming = useComingIn({
    opacity: 0,
    translateX: side * SLIDE,
    duration: durations.md,
    delay: durations.xsm,
    skipAnimation: side === 0,
  });
  const leaving = new Keyframe({
    0: { opacity: 1, transform: [{ translateX: 0 }] },
    100: { opacity: 0, transform: [{ translateX: -side * SLIDE }], easing: easings.standard },
  });
  return (
    <ReanimatedBox
      {...(isLeaving && { position: 'absolute', top: 0, left: 0, right: 0 })}
      {...(isLeaving && fullHeight && { bottom: 0 })}
      flex={fullHeight && !isLeaving ? 1 : undefined}
      alignItems={isLeaving && !fullWidth ? 'center' : undefined}
      alignSelf={!isLeaving && fullWidth ? 'stretch' : undefined}
      exiting={isLeaving ? leaving.duration(durations.md) : undefined}
    >
      <Animated.View style={[fullHeight && { flex: 1, justifyContent: 'center' }, coming]}>
        {children}
      </Animated.View>
    </ReanimatedBox>
  );
}
