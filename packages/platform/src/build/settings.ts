import { internalBuild } from './internalBuild';

/** The settings of this build, which are written into the bundle. */
export const buildSettings = {
  /** "release" in the builds that customers get. */
  flavour: process.env.EXPO_PUBLIC_BUILD_FLAVOUR ?? 'release',
  /** "local" reaches the service on this machine; "production" reaches Vendrix's servers. */
  serviceEnvironment: process.env.EXPO_PUBLIC_SERVICE_ENVIRONMENT ?? 'production',
  isInternal: internalBuild.get(),
};

/** The host of one of Vendrix's services, for example "identity". */
export const serviceHost = (service: string) =>
  `${service}.${buildSettings.serviceEnvironment === 'local' ? 'ledgora.localhost' : 'vendrix.com'}`;
