import { createContext, runInContext } from 'node:vm';
import { returning } from './pageScripts';
import { notedResult, phonePageScript, readPhoneMessage } from './phonePageScript';

/** The parts of a page that the script uses. */
function startPage(say: (text: string) => void, navigator = {}, more = {}) {
  const page: Record<string, any> = {
    ReactNativeWebView: { postMessage: say },
    addEventListener() {},
    location: new URL('https://admin.ledgora.localhost/'),
    navigator,
    URL: { createObjectURL: () => 'blob:https://admin.ledgora.localhost/5', revokeObjectURL() {} },
    ...more,
  };
  page.window = page;
  createContext(page);
  // The system may run the script twice in one page.
  for (const _start of [1, 2]) runInContext(`(() => {${phonePageScript('w0rd', true)}})()`, page);
  return page;
}

test('only the page itself can send messages with the secret word', () => {
  const said: string[] = [];
  const say = (text: string) => void said.push(text);
  const page = startPage(say);
  page.ReactNativeWebView.postMessage('ready');
  runInContext(notedResult(7, returning('[1, 2].length;')), page);
  runInContext(notedResult(8, returning('nothing.here')), page);
  say('ready');
  for (const run of Object.values(page.ReactNativeWebView))
    expect(String(run)).not.toContain('w0rd');
  expect(said.map((text) => readPhoneMessage('w0rd', text))).toEqual([
    { type: 'started', url: 'https://admin.ledgora.localhost/' },
    'ready',
    { type: 'result', id: 7, json: '2' },
    { type: 'result', id: 8, error: expect.stringContaining('nothing is not defined') },
    undefined,
  ]);
});

test.each([
  ['that the page has made, whatever its content policy', undefined],
  ['that another window has made', 'blob:https://admin.ledgora.localhost/6'],
])('the app receives a file %s, also by a link outside the document', async (_what, foreign) => {
  class FileReader {
    result = '';
    onload() {}
    async readAsDataURL(file: Blob) {
      this.result = `data:${file.type};base64,${Buffer.from(await file.arrayBuffer()).toString('base64')}`;
      this.onload();
    }
  }
  const file = new Blob(['day,amount'], { type: 'text/csv' });
  const fetch = async () => {
    if (!foreign) throw new TypeError('Refused by the content policy');
    return new Response(file);
  };
  const navigation = new EventTarget();
  const said: string[] = [];
  const page = startPage((text) => said.push(text), {}, { FileReader, fetch, navigation });
  const url = foreign ?? page.URL.createObjectURL(file);
  const press = Object.assign(new Event('navigate', { cancelable: true }), {
    downloadRequest: 'Days.csv',
    destination: { url },
  });
  navigation.dispatchEvent(press);
  page.URL.revokeObjectURL(url);
  expect(press.defaultPrevented).toBe(true);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(readPhoneMessage('w0rd', said.at(-1) ?? '')).toEqual({
    type: 'download',
    url: 'data:text/csv;base64,ZGF5LGFtb3VudA==',
    mimeType: 'text/csv',
    suggestedFilename: 'Days.csv',
  });
});

test('a page that asks for the camera and the microphone gets the camera', () => {
  const wishes: object[] = [];
  const page = startPage(() => {}, {
    mediaDevices: { getUserMedia: (wish: object) => wishes.push(wish) },
  });
  for (const wish of [{ video: { facingMode: 'user' }, audio: true }, { audio: true }])
    page.navigator.mediaDevices.getUserMedia(wish);
  expect(wishes).toEqual([{ video: { facingMode: 'user' }, audio: false }, { audio: true }]);
});
