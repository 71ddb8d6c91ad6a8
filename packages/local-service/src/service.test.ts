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
