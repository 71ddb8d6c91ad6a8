import type { CrashReporter } from './crashReporter';

/** The breadcrumbs that the library has passed to the host application. */
const left: { message: string; metadata: { url?: string } }[] = [];
const addMetadata = jest.fn();
const host = {
  addMetadata,
  configure: () => ({ apiKey: '0'.repeat(32), autoTrackSessions: false }),
  leaveBreadcrumb: (breadcrumb: (typeof left)[0]) => void left.push(breadcrumb),
};
// Globals of React Native that the library needs.
Object.assign(globalThis, {
  RN$Bridgeless: true,
  window: globalThis,
  XMLHttpRequest: class {},
  ErrorUtils: { getGlobalHandler() {}, setGlobalHandler() {} },
});

/** Loads the phone's implementation in a host application with these modules. */
function loadIn(modules: Record<string, object>): CrashReporter {
  jest.resetModules();
  jest.doMock('react-native', () => ({
    TurboModuleRegistry: { get: (name: string) => modules[name] ?? null },
    DeviceEventEmitter: { addListener() {} },
    Platform: { OS: 'android' },
  }));
  return require('./crashReporter.android').crashReporter;
}

test('reports list the requests before a crash, without their secrets', async () => {
  globalThis.fetch = async () => new Response();
  const crashReporter = loadIn({ BugsnagReactNative: host });
  crashReporter.start();
  expect(crashReporter.isStarted()).toBe(true);

  await fetch('https://identity.ledgora.localhost/logout?id_token_hint=secret');
  await fetch('https://files.example/checks/1?signature=secret');
  await fetch('https://banking.ledgora.localhost/banking/graphql');
  crashReporter.leaveBreadcrumb('Navigation', { to: 'Card' });
  // After a logout the reports no longer name the shop.
  crashReporter.addMetadata('error_source', { shop_id: undefined });
  expect(addMetadata).toHaveBeenLastCalledWith('error_source', { shop_id: null });

  expect(left.map(({ message, metadata }) => metadata.url ?? message)).toEqual([
    'https://files.example/checks/1',
    'https://banking.ledgora.localhost/banking/graphql',
    'Navigation',
  ]);
});

const broken = {
  ...host,
  configure() {
    throw new Error('Bugsnag.start() is missing in the host application');
  },
};
test.each([
  ['no reporter', {}],
  ['a reporter that was not started', { BugsnagReactNative: broken }],
])('the app also runs with %s', (_what, modules) => {
  const crashReporter = loadIn(modules);
  crashReporter.start();
  expect(crashReporter.isStarted()).toBe(true);
  crashReporter.addMetadata('build', { buildNumber: 1 });
  crashReporter.notify(new Error('unheard'));
  expect(crashReporter.getUser().id).toBeUndefined();
});
