import { NativeModules } from 'react-native';
import type { BackgroundModule, VendrixIdentityModule } from './identityModule';

export const identityModule: VendrixIdentityModule | undefined =
  NativeModules.VendrixIdentityModule ?? undefined;

export const backgroundModule: BackgroundModule = {
  setAuthenticating: (isAuthenticating) =>
    NativeModules.BackgroundModule?.setAuthenticating(isAuthenticating),
};
