export {
  InteractionTracking,
  type InteractionWatcher,
  NavigationHandler,
  type TrackedInteraction,
} from './InteractionTracking';
export {
  type TrackedEvent,
  type TrackingContext,
  type TrackingProps,
  toTrackingContext,
  useTracking,
} from './useTracking';
export { ComponentType, InteractionType } from './vocabulary';
export { resolveNativeTrackingProps, withInteractionCallback } from './withInteractionCallback';
export { createActionTrackingWrapper, createValueTrackingWrapper } from './wrappers';
