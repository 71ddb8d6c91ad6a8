export {
  PRESS_DELAY_MS,
  SinglePressable,
  type SinglePressableProps,
  TrackedPressable,
  type TrackedPressableProps,
  useTrackedOnPress,
} from './TrackedPressable';
