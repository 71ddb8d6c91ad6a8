import { Box, ReanimatedBox } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useSettling } from '@ledgora/platform';
import { type ReactNode, useEffect, useState } from 'react';
import { Keyframe } from 'react-native-reanimated';

const SLIDE = 16;

export interface HorizontalSwapProps {
  index: number;
  items: readonly ReactNode[];
  /** Panels are as wide as the swap instead of centred. */
  fullWidth?: boolean;
  fullHeight?: boolean;
}

/** One panel of several. Another one slides in from the side on which it lies. */
export function HorizontalSwap({
  index,
  items,
  fullWidth = false,
  fullHeight = false,
}: HorizontalSwapProps) {
  const { durations, easings } = useValtrioTheme();
  const [shown, setShown] = useState(index);
  const direction = Math.sign(index - shown);
  useSettling(index);

  // The old panel stays for one frame beside the new one, so that it can leave by itself.
  useEffect(() => {
    if (direction === 0) return;
    const frame = requestAnimationFrame(() => setShown(index));
    return () => cancelAnimationFrame(frame);
  }, [direction, index]);

  const away = (side: number) => ({ opacity: 0, transform: [{ translateX: side * SLIDE }] });
  const here = { opacity: 1, transform: [{ translateX: 0 }] };
  const ease = { easing: easings.standard };
  const panel = (i: number) => {
    const isLeaving = i !== index;
    return (
      <ReanimatedBox
        key={`panel-${i}`}
        {...(isLeaving && { position: 'absolute', top: 0, left: 0, right: 0 })}
        {...(isLeaving && fullHeight && { bottom: 0 })}
        flex={fullHeight && !isLeaving ? 1 : undefined}
        justifyContent={fullHeight ? 'center' : undefined}
        alignItems={isLeaving && !fullWidth ? 'center' : undefined}
        alignSelf={!isLeaving && fullWidth ? 'stretch' : undefined}
        entering={
          direction !== 0 && !isLeaving
            ? new Keyframe({ 0: away(direction), 100: { ...here, ...ease } })
                .duration(durations.md)
                .delay(durations.xsm)
            : undefined
        }
        exiting={
          isLeaving
            ? new Keyframe({ 0: here, 100: { ...away(-direction), ...ease } }).duration(
                durations.md,
              )
            : undefined
        }
      >
        {items[i]}
      </ReanimatedBox>
    );
  };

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
