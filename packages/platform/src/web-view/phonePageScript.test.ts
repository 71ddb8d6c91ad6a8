import { createContext, runInContext } from 'node:vm';
import { returning } from './pageScripts';
import { notedResult, phonePageScript, readPhoneMessage } from './phonePageScript';

test('only the page itself knows the word that its messages begin with', () => {
  const said: string[] = [];
  const channel = { postMessage: (text: string) => void said.push(text) };
  const page: Record<string, any> = {
    ReactNativeWebView: channel,
    addEventListener() {},
    location: new URL('https://admin.ledgora.localhost/'),
  };
  page.window = page;
  createContext(page);
  // A page may start twice as the system sees it.
  for (const _start of [1, 2]) runInContext(`(() => {${phonePageScript('w0rd', true)}})()`, page);
  page.ReactNativeWebView.postMessage('ready');
  runInContext(notedResult(7, returning('[1, 2].length;')), page);
  runInContext(notedResult(8, returning('nothing.here')), page);
  channel.postMessage('ready');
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
