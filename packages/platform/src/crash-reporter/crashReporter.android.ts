import Bugsnag, { type Breadcrumb } from '@bugsnag/react-native';
import { serviceHost } from '../build/settings';
import type { CrashReporter } from './crashReporter';

/**
 * The library records every request with its whole address, and that of a logout has an ID token.
 */
function removeSecrets({ type, metadata }: Breadcrumb) {
  if (type !== 'request') return;
  const [address = ''] = String(metadata.url).split(/[?#]/);
  if (address.startsWith(`https://${serviceHost('identity')}/`)) return false;
  metadata.url = address;
}

const silent: CrashReporter = {
  isStarted: () => true,
  start() {},
  leaveBreadcrumb() {},
  notify() {},
  addMetadata() {},
  getMetadata: () => undefined,
  addFeatureFlag() {},
  addFeatureFlags() {},
  clearFeatureFlag() {},
  clearFeatureFlags() {},
  getUser: () => ({}),
  setUser() {},
};

export const crashReporter: CrashReporter = {
  ...(Bugsnag as CrashReporter),
  start(options) {
    try {
      Bugsnag.start({ ...options, onBreadcrumb: removeSecrets });
    } catch {
      // The host application has no reporter, or no key for one. The app then runs without.
      Object.assign(crashReporter, silent);
    }
  },
};
