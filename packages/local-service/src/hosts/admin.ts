import { randomBytes } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { getCookie } from 'hono/cookie';
import { html } from 'hono/html';
import { type AdminPage, businessOf, type InStore, inStore, message, notFound } from '../adminPage';
import { applyFileFault } from '../applyFileFault';
import { browserScript } from '../browserScript';
import { gather } from '../gather';
import type { Host } from '../host';
import { bearer } from '../identity/bearer';
import type { Session } from '../identity/sessions';
import { adminClientId } from '../identity/webLogin';
import { SHOP_SUFFIX } from '../people';
import { mark, onwardPage, webPage } from '../webPage';

const TICKET_LIFE_SECONDS = 60;
const origin = 'https://admin.ledgora.localhost';

const readPageScript = browserScript('pageScript.ts');
const pages = gather<AdminPage>('hosts/admin-pages', 'page');

/** The identity service's login, which leads back to a page of the admin and nowhere else. */
const loginFor = (c: Context, page = c.req.url) => {
  const { origin } = new URL(c.req.url);
  const target = new URL(page, origin).href;
  return `${origin.replace('//admin.', '//identity.')}/login?redirect=${encodeURIComponent(target)}`;
};

/** The admin web app. Its pages open inside the app, which hands its sign-in over to them. */
export const host: Host = {
  name: 'admin.ledgora.localhost',
  create({ world }) {
    const logins = new Map<string, Session>();
    const cookieFor = (session: Session) => {
      const login = randomBytes(18).toString('base64url');
      logins.set(login, session);
      // For all hosts: WebKit on Linux treats the admin inside the app as a third party and blocks
      // the cookies of third parties.
      return `admin_session=${login}; Path=/; Domain=ledgora.localhost; HttpOnly; SameSite=Lax`;
    };

    const storeOf = (c: Context<InStore>) =>
      world.store(c.get('session').person, `${c.req.param('store')}.${SHOP_SUFFIX}`);

    const admin = new Hono<InStore>()
      .get('/page.js', async (c) =>
        c.body(await readPageScript(), 200, { 'content-type': 'text/javascript' }),
      )
      .post('/login/webview', bearer(world), (c) => {
        const cookie = cookieFor(c.get('session'));
        const finalUrl = c.req.query('final_url') ?? '/';
        return c.json(
          {
            url: `${origin}/login/webview/continue?final_url=${encodeURIComponent(finalUrl)}`,
            expires_at: Math.floor(Date.now() / 1000) + TICKET_LIFE_SECONDS,
          },
          200,
          // A page may not read cookies; the app, which plays a phone here, reads the copy.
          { 'set-cookie': cookie, 'x-dev-set-cookie': cookie },
        );
      })
      // Back from the identity service, for a page that was opened outside the app.
      .get('/login/return', (c) => {
        const grant = world.sessions.takeGrant(c.req.query('code') ?? '');
        if (grant?.clientId !== adminClientId)
          return c.html(message('This link is used up', 'Open the page again.'), 400);
        c.header('set-cookie', cookieFor(grant.session));
        return c.redirect(grant.redirectUri);
      })
      // The app lets people set their second step up by itself; elsewhere the identity service asks.
      .get('/login', (c) => c.html(onwardPage(loginFor(c, c.req.query('redirect')))))
      .use('*', async (c, next) => {
        const session = logins.get(getCookie(c, 'admin_session') ?? '');
        if (!session || session.revoked)
          // Only page loads are redirected to the login: a script would take its page for the
          // answer.
          return c.req.header('accept')?.includes('text/html')
            ? c.html(onwardPage(loginFor(c)))
            : c.body(null, 401);
        const failure = await applyFileFault(c, world, session.person, 'adminPage');
        if (failure && failure.status < 400) return failure;
        c.set('session', session);
        if (!failure) await next();
        else {
          const text = 'Please try again in a moment.';
          c.res = await c.html(message('This page has a problem', text), failure.status as 500);
        }
        if (!c.res.headers.get('content-type')?.startsWith('text/html')) return;
        const page = (await c.res.text()).replace(
          '<head>',
          '<head><script src="/page.js"></script>',
        );
        c.res = new Response(page, c.res);
      })
      .get('/login/webview/continue', (c) => {
        // Only a path of this very host: the address comes from outside.
        const target = new URL(c.req.query('final_url') ?? '/', origin);
        const path = target.origin === origin ? target.pathname + target.search : '/';
        return c.redirect(path);
      })
      .get('/store/:store', (c) => {
        const store = storeOf(c);
        return store && !businessOf(world, c)
          ? c.html(message(store.name, 'This store has no bank account yet.'))
          : c.redirect(`${c.req.path}/home`);
      })
      // Where the owner reactivates an inactive store, which has no business yet.
      .on(['GET', 'POST'], '/store/:store/access_account', (c) => {
        const store = storeOf(c);
        if (!store) return notFound(c);
        if (c.req.method === 'POST') store.status = 'ACTIVE';
        return c.html(
          store.status === 'ACTIVE'
            ? message(`${store.name} is active`, 'You can go back to the app.')
            : webPage(
                store.name,
                html`${mark}
                  <h1>${store.name} is inactive</h1>
                  <form method="post"><button class="main">Reactivate</button></form>`,
              ),
        );
      })
      .use('/store/:store/*', inStore(world));
    for (const page of pages) admin.route('/', page(world));
    return admin
      .get('/', (c) =>
        c.html(message('Vendrix admin', `Signed in as ${c.get('session').person.email}.`)),
      )
      .notFound((c) => notFound(c));
  },
};
