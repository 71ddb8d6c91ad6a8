/*
 * Passes a band of light over its content, or only over the shapes of it. Glint measures its width
 * and drives one shared position from 0 to 1. With visible content it draws a single band itself;
 * with contentOpacity 0 it recolours the content through a silhouette theme and hands the band
 * down by context, where each ShapeShine draws a copy shifted to line up with the others. No band
 * is drawn before the width is known or while isProbatoRunning() is true.
 */
import { type ColorKey, gradient, ThemeProvider, useTheme } from '@ledgora/design-tokens';
import {
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type DimensionValue, type HostInstance, StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isProbatoRunning } from '../harness/idling';
import { silhouetteTheme } from './silhouetteTheme';

interface Shine {
  root: RefObject<HostInstance | null>;
  width: number;
  xPosition: SharedValue<number>;
  band: ReactNode;
}

const ShineContext = createContext<Shine | null>(null);

/**
 * The light that passes over one shape. Each shape measures its position in the whole, so that one
 * band seems to cross them all.
 */
export function ShapeShine({ shape }: { shape: RefObject<HostInstance | null> }) {
  const shine = useContext(ShineContext);
  const [left, setLeft] = useState(0);
  const { root, width = 0 } = shine ?? {};

  // The left edge is measured relative to the root, not the screen, and only once the root has a
  // width. A new width measures again, as the shapes may have moved.
  useEffect(() => {
    if (root?.current && width > 0)
      shape.current?.measureLayout(
        root.current,
        (x) => setLeft(x),
        () => {},
      );
  }, [root, shape, width]);

  if (!shine || width === 0 || isProbatoRunning()) return null;
  return <Band shine={shine} left={left} />;
}

function Band({ shine, left }: { shine: Shine; left: number }) {
  const { width, xPosition, band } = shine;
  // The band is as wide as the root and travels from one width left of it to one width right of
  // it; subtracting the shape's offset turns this into the shape's own coordinates. With width 300
  // and left 40, translateX runs from -340 over -40 at the middle to 260.
  const moved = useAnimatedStyle(
    () => ({ transform: [{ translateX: (xPosition.value * 2 - 1) * width - left }] }),
    [width, left],
  );
  return (
    <Animated.View pointerEvents="none" style={[styles.layer, { width }, moved]}>
      {band}
    </Animated.View>
  );
}

export interface GlintProps {
  children?: ReactNode;
  /** The light has the shape of this element, which is drawn in white. */
  glintMask?: ReactNode;
  /** The width of that element. */
  glintWidth?: DimensionValue;
  glintDuration?: number;
  glintRepeat?: number;
  glintAngle?: number;
  glintInnerStrength?: number;
  glintOuterStrength?: number;
  /** With 0, only the shapes of the content are visible, in `backgroundColor`. */
  contentOpacity?: number;
  onAnimationComplete?: () => void;
  backgroundColor?: ColorKey;
}

/** Moves a soft light over its content, again and again. */
export function Glint({
  children,
  glintMask,
  glintWidth = '100%',
  glintDuration = 2000,
  glintRepeat = -1,
  glintAngle = 90,
  glintInnerStrength = 0.4,
  glintOuterStrength = 0,
  contentOpacity = 1,
  onAnimationComplete,
  backgroundColor = 'bg-surface-active',
}: GlintProps) {
  const theme = useTheme();
  const root = useRef<HostInstance>(null);
  const [width, setWidth] = useState(0);
  const xPosition = useSharedValue(0);

  useEffect(() => {
    if (isProbatoRunning()) return;
    // Each round starts again from the left instead of running back, and -1 rounds never end. A
    // changed onAnimationComplete starts the animation anew, so callers should pass a stable
    // function.
    xPosition.value = withRepeat(
      withTiming(1, { duration: glintDuration }),
      glintRepeat,
      false,
      (finished) => {
        'worklet';
        // The callback is a worklet on the UI thread, so the React function has to be scheduled on
        // its own thread. A cancelled animation arrives with finished false and reports nothing.
        if (finished && onAnimationComplete) scheduleOnRN(onAnimationComplete);
      },
    );
  }, [xPosition, glintDuration, glintRepeat, onAnimationComplete]);

  const shine = useMemo((): Shine => {
    const [outer, inner] = [glintOuterStrength, glintInnerStrength].map(
      (strength) => `rgba(255, 255, 255, ${strength})`,
    );
    // A mask gets its strength from the opacity of the whole element; the gradient has it in its
    // middle colour, with the outer strength at both ends.
    const band = glintMask ? (
      <View style={[styles.mask, { width: glintWidth, opacity: glintInnerStrength }]}>
        {glintMask}
      </View>
    ) : (
      <View
        style={[
          StyleSheet.absoluteFill,
          gradient(`linear-gradient(${glintAngle}deg, ${outer}, ${inner}, ${outer})`),
        ]}
      />
    );
    return { root, width, xPosition, band };
  }, [width, xPosition, glintMask, glintWidth, glintAngle, glintInnerStrength, glintOuterStrength]);
  const showsContent = contentOpacity > 0;

  return (
    <View
      ref={root}
      collapsable={false}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={showsContent && styles.content}
    >
      {showsContent ? (
        <View style={{ opacity: contentOpacity }}>{children}</View>
      ) : (
        <ShineContext value={shine}>
          <ThemeProvider theme={silhouetteTheme(theme, backgroundColor)}>{children}</ThemeProvider>
        </ShineContext>
      )}
      {showsContent && width > 0 && !isProbatoRunning() && <Band shine={shine} left={0} />}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, bottom: 0, left: 0, alignItems: 'center' },
  content: { overflow: 'hidden' },
  // The light is white, whatever colours the skeleton has.
  mask: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    filter: 'brightness(0) invert(1)',
  },
});
