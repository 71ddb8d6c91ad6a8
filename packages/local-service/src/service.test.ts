import { signIn } from './bank/testing';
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

test('localhost redirects to the app', async () => {
  const { headers } = await ask('http://localhost:4400/gallery?section=Texts');
  expect(headers.get('location')).toBe('http://ledgora.localhost:4400/gallery?section=Texts');
});

test('the control page shows the person who signed in last', async () => {
  const service = createService();
  const page = 'http://ledgora.localhost/__dev/control';
  for (const email of ['solo@harbor.example', 'owner+mia@harbor.example']) {
    signIn(email, service);
    const { headers } = await service.fetch(new Request(page));
    const address = new URL(headers.get('location') ?? '', page);
    expect(await (await service.fetch(new Request(address))).text()).toContain(
      `<title>What happens to ${email}</title>`,
    );
  }
});

test('every link of the app to the help centre has a page', async () => {
  for (const [path, title] of [
    ['', 'How can we help?'],
    ['en/support/support-type', 'Support type'],
  ])
    expect(await (await ask(`http://help.ledgora.localhost/${path}`)).text()).toContain(
      `<h1>${title}</h1>`,
    );
});
