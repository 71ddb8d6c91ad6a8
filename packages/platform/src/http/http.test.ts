import { deviceSimulator, type HttpRequest, http } from '@ledgora/platform';
import { http as phoneHttp } from './http.android';

const url = 'https://banking.ledgora.localhost/';
const silence = () => new Promise<Response>(() => {});

afterEach(() => deviceSimulator.reset());

test('failed requests have the error messages that the app checks for', async () => {
  const failure = async (init?: HttpRequest) => {
    const error: Error = await http.fetch(url, init).catch((error) => error);
    return `${error.name}: ${error.message}`;
  };
  deviceSimulator.network.connect(silence);
  expect(await failure({ timeout: 5 })).toBe('TypeError: Network request timed out');

  const controller = new AbortController();
  const aborted = failure({ signal: controller.signal });
  controller.abort('a reason that is no error');
  expect(await aborted).toMatch(/^AbortError/);
  expect(await failure({ signal: controller.signal })).toMatch(/^AbortError/);

  deviceSimulator.network.set('off');
  expect(await failure()).toBe('TypeError: Network request failed');
});

test('a test can answer requests itself, and the app can read their cookies', async () => {
  deviceSimulator.network.connect(async (request) =>
    Response.json(await request.json(), { headers: { 'x-dev-set-cookie': 'a=1; Path=/' } }),
  );
  const answer = await http.fetch(url, { method: 'POST', body: '{"amount":5}' });
  expect(answer.headers.get('set-cookie')).toBe('a=1; Path=/');
  expect(await answer.json()).toEqual({ amount: 5 });
});

test('on a phone, requests don’t send the web views’ cookies unless they ask for it', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response());
  await phoneHttp.fetch(url);
  await phoneHttp.fetch(url, { credentials: 'include' });
  expect(fetch.mock.calls.map(([, request]) => request?.credentials)).toEqual(['omit', 'include']);
  fetch.mockRestore();
});
