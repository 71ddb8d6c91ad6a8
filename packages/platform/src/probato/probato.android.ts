import { NativeModules } from 'react-native';
import { buildSettings } from '../build/settings';
import type * as probato from './probato';

const modules = buildSettings.flavour === 'release' ? {} : NativeModules;
// A module that the host lacks is null there.
const host: Partial<probato.ProbatoModule> | undefined = modules.ProbatoNativeModule ?? undefined;

export const ProbatoNativeModule: typeof probato.ProbatoNativeModule = host && {
  log: (message) => host.log?.(message),
  getNativeVersion: async () => (await host.getNativeVersion?.()) ?? -1,
  capture: async (tag) => (await host.capture?.(tag)) ?? '',
};
export const OnDeviceProbatoNativeModule: typeof probato.OnDeviceProbatoNativeModule =
  modules.OnDeviceProbatoNativeModule ?? undefined;

interface ErrorHandlers {
  getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
  setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
}

export const takeUncaughtErrors: typeof probato.takeUncaughtErrors = (onError) => {
  const { ErrorUtils } = globalThis as unknown as { ErrorUtils: ErrorHandlers };
  const before = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error) => onError(error));
  return () => ErrorUtils.setGlobalHandler(before);
};
