import { createService } from './service';

const ask = (url: string, origin?: string) =>
  createService().fetch(new Request(url, { headers: origin ? { origin } : {} }));

test('hosts answer under their own names, and only the app may read them from a page', async () => {
  const url = 'http://banking.ledgora.localhost:4400/public/mobile_client_min_version';
  const own = await ask(url, 'http://ledgora.localhost:4400');
  expect(await own.json()).toHaveProperty('android');
  expect(own.headers.get('access-control-allow-origin')).toBe('http://ledgora.localhost:4400');
  expect(own.headers.get('x-request-id')).toBeTruthy();
  const foreign = await ask(url, 'http://evil.localhost:4400');
  expect(foreign.headers.get('access-control-allow-origin')).toBeNull();
  expect((await ask('http://nowhere.ledgora.localhost/')).status).toBe(421);
});

test('pages travel compressed; a stream of messages is passed on as it comes', async () => {
  const service = createService();
  const headers = { 'accept-encoding': 'gzip, deflate, br' };
  const open = (path: string) =>
    service.fetch(new Request(`http://ledgora.localhost/__dev/${path}`, { headers }));
  expect((await open('control')).headers.get('content-encoding')).toBe('gzip');

  const { body, headers: streamed } = await open('push?token=phone');
  expect(streamed.get('content-encoding')).toBeNull();
  const reader = body?.getReader();
  service.world.push.send('phone', { data: { type: 'hello' } });
  const { value } = (await reader?.read()) ?? {};
  expect(new TextDecoder().decode(value)).toContain('hello');
  await reader?.cancel();
});
