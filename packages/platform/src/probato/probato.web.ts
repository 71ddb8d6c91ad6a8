import { buildSettings } from '../build/settings';
import { elementOf } from '../react-tag/reactTag.web';
import type * as probato from './probato';

/** Browser tests that take screenshots add this to the page before the app starts. */
type Driver = (method: string, ...values: unknown[]) => Promise<unknown>;
const { probato: driver } = (buildSettings.flavour === 'release' ? {} : globalThis) as {
  probato?: Driver;
};

const NATIVE_VERSION = 5;

export const ProbatoNativeModule: typeof probato.ProbatoNativeModule = driver && {
  log: (message) => void driver('log', message),
  getNativeVersion: async () => NATIVE_VERSION,
  async capture(tag) {
    const place = elementOf(tag)?.getBoundingClientRect();
    if (!place) throw new Error('There is nothing to take a picture of.');
    const { x, y, width, height } = place;
    return (await driver('capture', { x, y, width, height })) as string;
  },
};

export const OnDeviceProbatoNativeModule: typeof probato.OnDeviceProbatoNativeModule = driver && {
  getTestConfiguration: async () =>
    ((await driver('getTestConfiguration')) ?? {}) as probato.ProbatoConfiguration,
  screenshotCaptured: async (...result) => void (await driver('screenshotCaptured', ...result)),
  failedToRenderTest: async (...result) => void (await driver('failedToRenderTest', ...result)),
  screenshotTestsFinished: () => void driver('screenshotTestsFinished'),
};

export const takeUncaughtErrors: typeof probato.takeUncaughtErrors = (onError) => {
  const onUncaught = (event: ErrorEvent | PromiseRejectionEvent) => {
    event.preventDefault();
    onError('reason' in event ? event.reason : event.error);
  };
  window.addEventListener('error', onUncaught);
  window.addEventListener('unhandledrejection', onUncaught);
  return () => {
    window.removeEventListener('error', onUncaught);
    window.removeEventListener('unhandledrejection', onUncaught);
  };
};
