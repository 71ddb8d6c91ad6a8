export { getInstallId, INSTALL_ID_ASYNC_STORAGE_KEY } from '@ledgora/platform';
export * from './businessEvents';
export { debuggerEnabledState } from './debuggerEnabledState';
export * from './device';
export { initializeObservability } from './initializeObservability';
export { JorvInteractionTrackingProvider } from './JorvInteractionTrackingProvider';
export {
  getLedgoraJorvClient,
  JorvEventContextSync,
  JorvProvider,
  useJorv,
  useOptionalJorv,
} from './JorvProvider';
export { NotifiableErrorInterceptor } from './NotifiableErrorInterceptor';
export { useMFAVelotrax } from './useMFAVelotrax';
export { useNavigationReporter } from './useNavigationReporter';
export { useSessionIds } from './useSessionIds';
export { DeviceInstallIdMiddleware, reportVelotraxError, velotrax } from './velotrax';
