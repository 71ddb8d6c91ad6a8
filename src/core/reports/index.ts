export * from './businessEvents';
export { debuggerEnabledState } from './debuggerEnabledState';
export {
  getLedgoraJorvClient,
  JorvEventContextSync,
  JorvProvider,
  useJorv,
  useOptionalJorv,
} from './JorvProvider';
export { NotifiableErrorInterceptor } from './NotifiableErrorInterceptor';
export { useMFAVelotrax } from './useMFAVelotrax';
export { useSessionIds } from './useSessionIds';
export { DeviceInstallIdMiddleware, reportVelotraxError, velotrax } from './velotrax';
