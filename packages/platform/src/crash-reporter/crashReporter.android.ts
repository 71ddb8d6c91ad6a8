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
  /** The host application removes a value that is null, but keeps the former one if it is undefined. */
  addMetadata: (section, values) =>
    Bugsnag.addMetadata(
      section,
      Object.fromEntries(Object.entries(values).map(([key, value]) => [key, value ?? null])),
    ),
  start(options) {
    try {
      Bugsnag.start({ ...options, onBreadcrumb: removeSecrets });
    } catch {
      // The host application has no reporter, or no key for one. The app then runs without.
      Object.assign(crashReporter, silent);
    }
  },
};
