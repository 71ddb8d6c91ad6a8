/** Starts the app with servers that record whose cookies they clear. */
function startApp(cleared: string[] = []) {
  let module = {} as typeof import('./identityModule.web');
  jest.isolateModules(() => {
    const {
      network,
    }: typeof import('../http/simulatedNetwork') = require('../http/simulatedNetwork');
    network.connect(async ({ url }) => {
      if (url.endsWith('/clear-cookies')) cleared.push(new URL(url).hostname);
      return new Response();
    });
    module = require('./identityModule.web');
  });
  return module.identityModule;
}

test('a logout also clears cookies that web views got before the app was restarted', async () => {
  const disk = new Map<string, string>();
  const localStorage = {
    getItem: (name: string) => disk.get(name) ?? null,
    setItem: (name: string, value: string) => disk.set(name, value),
  };
  Object.assign(globalThis, { localStorage });
  const admin = 'https://admin.ledgora.localhost';
  await startApp().followIdentityWebviewRedirects('', admin, `${admin}/login`, [], [], {});

  const cleared: string[] = [];
  await startApp(cleared).clearAllWebviewCookies();
  expect(cleared).toEqual(['admin.ledgora.localhost']);
});
