export {
  TrackedPressable,
  type TrackedPressableProps,
  useTrackedOnPress,
} from './TrackedPressable';
