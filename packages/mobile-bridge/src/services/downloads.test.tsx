import {
  bytesToUtf8,
  deviceSimulator,
  downloadsFolder,
  MobileBridgeFilePreview,
} from '@ledgora/platform';
import { destroyAllWebViews } from '@ledgora/platform/web-view';
import { waitFor } from '@testing-library/react-native';
import { playApp, store } from '../flows/playedApp';
import { getMimeTypeFromFilename } from './mimeTypes';

const shopDomain = 'harbor.shops.ledgora.localhost';

async function open() {
  const app = await playApp('/orders');
  const servers = { isSignedIn: true, refuses: (_url: string): Response | undefined => undefined };
  deviceSimulator.network.connect(async ({ url }) => {
    if (url.includes('missing')) return new Response('Not here', { status: 404 });
    const refusal = servers.isSignedIn ? undefined : servers.refuses(url);
    return (
      refusal ??
      new Response(url.split('/').at(-1), {
        headers: { 'content-type': 'text/csv; charset=utf-8' },
      })
    );
  });
  const download = (url: string, mimeType?: string) =>
    app.page.does({ type: 'download', url, mimeType });
  const outcomes = () => app.types().filter((type) => /^download-(?!attempt)/.test(type));
  const isBlocked = () => app.screens()[0]?.isBlocked;
  const hasLostFile = () => app.screens()[0]?.hasLostFile ?? false;
  return { ...app, servers, download, outcomes, isBlocked, hasLostFile };
}
const shown = () => {
  const path = deviceSimulator.previewedFile.get();
  const content = path && deviceSimulator.files.get()[path];
  return content && [path.replace(/[\da-f-]{36}/, 'UUID'), bytesToUtf8(content)];
};

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

test('files that a page offers are saved, and the first valid one is shown', async () => {
  const { download, outcomes, isBlocked, hasLostFile } = await open();
  download(`${store}/orders`);
  await waitFor(() => expect(shown()).toBeTruthy());
  expect(hasLostFile()).toBe(false);
  deviceSimulator.previewedFile.set(null);

  download(`${store}/missing.pdf`, 'application/pdf');
  download(`${store}/orders`);
  download('data:text/plain;base64,SGVsbG8=');
  await waitFor(() => expect(isBlocked()).toBe(true));
  await waitFor(() => expect(shown()).toEqual(['file:///phone/Download/UUID.csv', 'orders']));
  expect(isBlocked()).toBe(false);
  expect(hasLostFile()).toBe(true);
  expect(outcomes().slice(1).sort()).toEqual([
    'download-failure',
    'download-success',
    'download-success',
  ]);
});

test('a file is requested with the user agent of the page', async () => {
  const { download } = await open();
  const agents: unknown[] = [];
  deviceSimulator.network.connect(async ({ headers }) => {
    agents.push(headers.get('user-agent'));
    return new Response('sales');
  });
  download(`${store}/sales`, 'text/csv');
  await waitFor(() => expect(shown()).toBeTruthy());
  expect(agents).toEqual(['Ledgora']);
});

test('a file without a type gets that of the response', async () => {
  const { download } = await open();
  download(`${store}/sales`, '');
  await waitFor(() => expect(shown()).toEqual(['file:///phone/Download/UUID.csv', 'sales']));
});

test.each([undefined, 'sales.bin'])(
  'a file of a rare kind keeps the ending that its server gives it, whatever the phone guesses: %s',
  async (suggestedFilename) => {
    const { page } = await open();
    const headers = {
      'content-type': 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
      'content-disposition': 'attachment; filename="Sales 2026.xlsx"; size=5',
    };
    deviceSimulator.network.connect(async () => new Response('sales', { headers }));
    page.does({ type: 'download', url: `${store}/sales?format=excel`, suggestedFilename });
    await waitFor(() => expect(shown()).toEqual(['file:///phone/Download/UUID.xlsx', 'sales']));
  },
);

test('a CSV file that a page has created is shown unchanged, without parsing its URL', async () => {
  const { download } = await open();
  const parse = jest.spyOn(URL, 'canParse');
  download('data:text/csv;charset=utf-8,discount%2C10%');
  await waitFor(() => expect(shown()).toEqual(['file:///phone/Download/UUID.csv', 'discount,10%']));
  // A phone would stand still for seconds, or for a minute if the file is large.
  expect(parse).not.toHaveBeenCalledWith(expect.stringContaining('discount'));
  parse.mockRestore();
});

test('without a downloads folder all files are shown, once the app is in front again', async () => {
  const { page, download, isBlocked } = await open();
  const add = jest.spyOn(downloadsFolder, 'add').mockImplementation(async ({ path }) => path);
  const preview = jest.spyOn(MobileBridgeFilePreview, 'preview');
  deviceSimulator.appState.set('background');
  page.does({
    type: 'download',
    url: `${store}/sales`,
    mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    suggestedFilename: 'Sales.xlsx',
  });
  download('data:text/plain;base64,SGVsbG8=');
  await waitFor(() => expect(isBlocked()).toBe(true));
  await waitFor(() => expect(isBlocked()).toBe(false));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(preview).not.toHaveBeenCalled();
  deviceSimulator.appState.set('active');
  await waitFor(() => expect(preview).toHaveBeenCalledTimes(2));
  const endings = preview.mock.calls.map(([path]) => path.replace(/^.*[\da-f-]{36}/, ''));
  expect(endings.sort()).toEqual(['.txt', '.xlsx']);
  for (const spy of [add, preview]) spy.mockRestore();
});

test('a page whose link leads to a file is blocked until the file is there', async () => {
  const { client, page, sight, isBlocked } = await open();
  let answer = () => {};
  deviceSimulator.network.connect(
    () =>
      new Promise((resolve) => {
        answer = () => resolve(new Response('sales'));
      }),
  );
  const load = jest.spyOn(page, 'open').mockImplementation(async () => {});
  const url = `${store}/sales`;
  // The link first opens a screen of its own, which then closes.
  page.does({ type: 'leaving', url, replaces: false });
  await waitFor(() => expect(load).toHaveBeenCalled());
  expect(sight()[0]).toBe(2);
  load.mockRestore();
  page.does({ type: 'download', url, mimeType: 'text/csv', cameForPage: true });
  await waitFor(() => expect(sight()[0]).toBe(1));
  await waitFor(() => expect(client.state.webViewState.value).toBe('idle'));
  expect(isBlocked()).toBe(true);
  answer();
  await waitFor(() => expect(isBlocked()).toBe(false));
});

test('a file is shown after the user has closed the previous one, and is kept until then', async () => {
  const { client, download, isBlocked, hasLostFile } = await open();
  let close = () => {};
  const preview = jest.spyOn(MobileBridgeFilePreview, 'preview').mockImplementation(
    () =>
      new Promise((resolve) => {
        close = resolve;
      }),
  );
  for (const _batch of [1, 2]) {
    download(`${store}/sales`);
    await waitFor(() => expect(isBlocked()).toBe(true));
    await waitFor(() => expect(isBlocked()).toBe(false));
  }
  expect(preview).toHaveBeenCalledTimes(1);
  close();
  await waitFor(() => expect(preview).toHaveBeenCalledTimes(2));
  expect(hasLostFile()).toBe(false);

  const countKept = () =>
    Object.keys(deviceSimulator.files.get()).filter((path) => path.includes('/cache/')).length;
  client.destroy();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(countKept()).toBe(2);
  close();
  await waitFor(() => expect(countKept()).toBe(0));
  preview.mockRestore();
});

test('a login page isn’t saved as a file, and without free storage no file is requested', async () => {
  const { download, outcomes, isBlocked } = await open();
  download(`https://${shopDomain}/admin/auth/login?return_to=x`, 'text/csv');
  await waitFor(() => expect(outcomes()).toEqual(['download-authentication-failed']));
  await waitFor(() => expect(isBlocked()).toBe(false));

  deviceSimulator.platformVersion.set(28);
  deviceSimulator.permissionAnswer.set('deny');
  download(`${store}/orders`);
  await waitFor(() => expect(deviceSimulator.permissions.get().storage).toBe('denied'));
  await waitFor(() => expect(isBlocked()).toBe(false));
  expect(outcomes()).toHaveLength(1);
  expect(deviceSimulator.files.get()).toEqual({});
});

const loginPage = () =>
  new Response('<h1>Log in</h1>', { headers: { 'content-type': 'text/html; charset=utf-8' } });
test.each([
  ['says so', () => new Response(null, { status: 401 }), true],
  ['sends the login instead', loginPage, true],
  [
    'leads to the login',
    () =>
      Object.defineProperty(new Response('Log in'), 'url', {
        value: 'https://identity.ledgora.localhost/login',
      }),
    true,
  ],
  ['still says so afterwards', () => new Response(null, { status: 401 }), false],
])('after the session has ended, if the server %s', async (_what, refuse, helps) => {
  const { client, page, servers, download, outcomes, hasLostFile } = await open();
  const authenticate = jest.fn(async () => void (servers.isSignedIn = helps));
  client.initializeAuthExtension(authenticate);
  Object.assign(servers, { isSignedIn: false, refuses: refuse });
  const load = jest.spyOn(page, 'open');
  download(`${store}/sales`, 'text/csv');
  await waitFor(() => expect(outcomes()).toHaveLength(1));
  expect(outcomes()).toEqual([helps ? 'download-success' : 'download-failure']);
  await waitFor(() => expect(helps ? shown() : hasLostFile()).toBeTruthy());
  if (helps) expect(shown()).toEqual(['file:///phone/Download/UUID.csv', 'sales']);
  expect(authenticate).toHaveBeenCalledTimes(1);
  expect(load).not.toHaveBeenCalled();
});

test('downloads are accepted from trusted pages and the identity service’s own', async () => {
  const { client, page, download, outcomes } = await open();
  for (const [url, count] of [
    ['https://evil.localhost/', 0],
    ['https://identity.ledgora.localhost/accounts', 1],
  ] as const) {
    await client.loadUrl(url);
    await waitFor(() => expect(page.url).toBe(url));
    download('data:text/plain;base64,SGVsbG8=');
    if (count === 0) await new Promise((resolve) => setTimeout(resolve, 100));
    await waitFor(() => expect(outcomes()).toHaveLength(count));
  }
});

test.each([
  ['Letter.PDF', 'application/pdf'],
  ['photo.jpeg', 'image/jpeg'],
  ['archive.tar.zip', 'application/zip'],
  ['README', undefined],
  ['setup.exe', undefined],
])('%s is of the type %s', (name, type) => expect(getMimeTypeFromFilename(name)).toBe(type));
