import { useEffect, useMemo } from 'react';
import { Dimensions, Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { debugStore, type PillCorner } from '../debugStore';
import { colors } from './colors';
import { createPillCorners, PILL_HEIGHT, PILL_WIDTH } from './pillCorners';
import { Text } from './Text';

/** The height above and below the pill's area, which isn't adjusted when the phone is rotated. */
const AROUND = 120;
const { width, height } = Dimensions.get('window');
const pillCorners = createPillCorners(width, height - 2 * AROUND);

const SPRING_CONFIG = { damping: 20, stiffness: 250 };
/** The browser still reports a press when the user drops the dragged pill. */
const PRESS_AFTER_DROP_MS = 100;

/** A separate function, since the gesture's worklet can't capture the whole store. */
const { setPillPosition } = debugStore;

/** Floats above the app and opens the debugger. The user can drag it to another corner. */
export function DebugPill({ onPress }: { onPress: () => void }) {
  const insets = useSafeAreaInsets();
  const start = pillCorners.positionOf(debugStore.pillPosition.peek());
  const translateX = useSharedValue(start.x);
  const translateY = useSharedValue(start.y);
  const contextX = useSharedValue(0);
  const contextY = useSharedValue(0);
  const isDragging = useSharedValue(false);
  const droppedAt = useSharedValue(0);
  const targetCorner = useSharedValue<PillCorner>(debugStore.pillPosition.peek());

  const { pan, snapToCorner } = useMemo(() => {
    const snapToCorner = (corner: PillCorner) => {
      'worklet';
      const { x, y } = pillCorners.positionOf(corner);
      translateX.value = withSpring(x, SPRING_CONFIG);
      translateY.value = withSpring(y, SPRING_CONFIG);
      targetCorner.value = corner;
    };
    const pan = Gesture.Pan()
      .minDistance(15)
      .onStart(() => {
        contextX.value = translateX.value;
        contextY.value = translateY.value;
        isDragging.value = true;
      })
      .onUpdate(({ translationX, translationY }) => {
        translateX.value = contextX.value + translationX;
        translateY.value = contextY.value + translationY;
        targetCorner.value = pillCorners.closestTo(translateX.value, translateY.value);
      })
      .onEnd(() => {
        isDragging.value = false;
        droppedAt.value = Date.now();
        const corner = pillCorners.closestTo(translateX.value, translateY.value);
        snapToCorner(corner);
        scheduleOnRN(setPillPosition, corner);
      });
    return { pan, snapToCorner };
  }, [translateX, translateY, contextX, contextY, isDragging, droppedAt, targetCorner]);

  useEffect(() => debugStore.pillPosition.subscribe(snapToCorner), [snapToCorner]);

  const pillStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: translateX.value }, { translateY: translateY.value }],
  }));
  const ghostStyle = useAnimatedStyle(() => {
    const { x, y } = pillCorners.positionOf(targetCorner.value);
    return {
      opacity: isDragging.value ? 0.5 : 0,
      transform: [{ translateX: x }, { translateY: y }],
    };
  });

  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { paddingTop: 64 + insets.top }]}>
      <View style={styles.content}>
        <Animated.View style={[styles.pill, styles.ghost, ghostStyle]} />
        <GestureDetector gesture={pan}>
          <Animated.View style={[styles.pill, pillStyle]}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Open the debugger"
              style={styles.press}
              onPress={() => {
                if (Date.now() - droppedAt.value > PRESS_AFTER_DROP_MS) onPress();
              }}
            >
              <Text>$ debug 🐛</Text>
            </Pressable>
          </Animated.View>
        </GestureDetector>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'box-none' },
  content: { flex: 1, pointerEvents: 'box-none' },
  pill: {
    position: 'absolute',
    width: PILL_WIDTH,
    height: PILL_HEIGHT,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.text,
    backgroundColor: colors.ground,
  },
  ghost: { pointerEvents: 'none' },
  press: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
