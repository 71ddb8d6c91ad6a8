import { internalBuild } from './internalBuild';

/** What a build is made for. Each value is written into the bundle when it is made. */
export const buildSettings = {
  /** "release" in the builds that customers get. */
  flavour: process.env.EXPO_PUBLIC_BUILD_FLAVOUR ?? 'release',
  /** "local" reaches the service on this machine; "production" reaches Vendrix's servers. */
  serviceEnvironment: process.env.EXPO_PUBLIC_SERVICE_ENVIRONMENT ?? 'production',
  isInternal: internalBuild.get(),
};

/** Where one of Vendrix's services answers, for example "identity". */
export const serviceHost = (service: string) =>
  `${service}.${buildSettings.serviceEnvironment === 'local' ? 'ledgora.localhost' : 'vendrix.com'}`;
