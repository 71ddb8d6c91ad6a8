import { bytesToUtf8, deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews } from '@ledgora/platform/web-view';
import { waitFor } from '@testing-library/react-native';
import { playApp, store } from '../flows/playedApp';
import { getMimeTypeFromFilename } from './mimeTypes';

const shopDomain = 'harbor.shops.ledgora.localhost';

async function open() {
  const app = await playApp('/orders');
  deviceSimulator.network.connect(async ({ url }) =>
    url.includes('missing')
      ? new Response('Not here', { status: 404 })
      : new Response(url.split('/').at(-1), {
          headers: { 'content-type': 'text/csv; charset=utf-8' },
        }),
  );
  const download = (url: string, mimeType?: string) =>
    app.page.does({ type: 'download', url, mimeType });
  const outcomes = () => app.types().filter((type) => /^download-(?!attempt)/.test(type));
  const isBlocked = () => app.screens()[0]?.isBlocked;
  const hasLostFile = () => app.screens()[0]?.hasLostFile ?? false;
  return { ...app, download, outcomes, isBlocked, hasLostFile };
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

test('files that a page offers are kept, and the first good one is shown', async () => {
  const { download, outcomes, isBlocked, hasLostFile } = await open();
  download(`${store}/orders`);
  await waitFor(() => expect(shown()).toBeTruthy(), { timeout: 3000 });
  expect(hasLostFile()).toBe(false);
  deviceSimulator.previewedFile.set(null);

  download(`${store}/missing.pdf`, 'application/pdf');
  download(`${store}/orders`);
  download('data:text/plain;base64,SGVsbG8=');
  await waitFor(() => expect(isBlocked()).toBe(true));
  await waitFor(() => expect(shown()).toEqual(['file:///phone/Download/UUID.csv', 'orders']), {
    timeout: 3000,
  });
  expect(isBlocked()).toBe(false);
  expect(hasLostFile()).toBe(true);
  expect(outcomes().slice(1).sort()).toEqual([
    'download-failure',
    'download-success',
    'download-success',
  ]);
});

test("a login's page is no file, and without room for files none is fetched", async () => {
  const { download, outcomes, isBlocked } = await open();
  download(`https://${shopDomain}/admin/auth/login?return_to=x`, 'text/csv');
  await waitFor(() => expect(outcomes()).toEqual(['download-authentication-failed']));
  await waitFor(() => expect(isBlocked()).toBe(false), { timeout: 3000 });

  deviceSimulator.platformVersion.set(28);
  deviceSimulator.permissionAnswer.set('deny');
  download(`${store}/orders`);
  await waitFor(() => expect(deviceSimulator.permissions.get().storage).toBe('denied'));
  await waitFor(() => expect(isBlocked()).toBe(false));
  expect(outcomes()).toHaveLength(1);
  expect(deviceSimulator.files.get()).toEqual({});
});

test.each([
  ['Letter.PDF', 'application/pdf'],
  ['photo.jpeg', 'image/jpeg'],
  ['archive.tar.zip', 'application/zip'],
  ['README', undefined],
  ['setup.exe', undefined],
])('%s is of the type %s', (name, type) => expect(getMimeTypeFromFilename(name)).toBe(type));
