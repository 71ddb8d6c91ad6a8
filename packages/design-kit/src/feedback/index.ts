export { AppRefreshControl, type AppRefreshControlProps } from './AppRefreshControl';
export { HAPTIC_FEEDBACK, HapticFeedbackNativeModule } from './hapticFeedback';
export { clampProgress, ProgressBar, type ProgressBarProps } from './ProgressBar';
export {
  LoadingIndicator,
  Spinner,
  SpinnerContainer,
  type SpinnerProps,
} from './Spinner';
export { withLoadingLabel } from './withLoadingLabel';
