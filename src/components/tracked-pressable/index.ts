export {
  PRESS_DELAY_MS,
  SinglePressable,
  TrackedPressable,
  type TrackedPressableProps,
  useTrackedOnPress,
} from './TrackedPressable';
