export {
  SinglePressable,
  TrackedPressable,
  type TrackedPressableProps,
  useTrackedOnPress,
} from './TrackedPressable';
