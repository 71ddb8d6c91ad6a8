import { randomBytes } from 'node:crypto';
import { Hono } from 'hono';
import { getCookie } from 'hono/cookie';
import { html } from 'hono/html';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import type { Session } from '../identity/sessions';

const TICKET_LIFE_SECONDS = 60;
const origin = 'https://admin.ledgora.localhost';

/** The admin web app. Its pages open inside the app, which hands its sign-in over to them. */
export const host: Host = {
  name: 'admin.ledgora.localhost',
  create({ world }) {
    const logins = new Map<string, Session>();

    return new Hono<SignedIn>()
      .post('/login/webview', bearer(world), (c) => {
        const login = randomBytes(18).toString('base64url');
        logins.set(login, c.get('session'));
        const cookie = `admin_session=${login}; Path=/; Domain=admin.ledgora.localhost; HttpOnly; SameSite=Lax`;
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
      .use('*', async (c, next) => {
        const session = logins.get(getCookie(c, 'admin_session') ?? '');
        if (!session || session.revoked)
          return c.redirect(
            `${c.req.url.replace(/^(https?:\/\/)admin(\.[^/]+).*$/, '$1identity$2')}/login?redirect=${encodeURIComponent(c.req.url)}`,
          );
        c.set('session', session);
        await next();
      })
      .get('/login/webview/continue', (c) => {
        // Only a path of this very host: the address comes from outside.
        const target = new URL(c.req.query('final_url') ?? '/', origin);
        const path = target.origin === origin ? target.pathname + target.search : '/';
        return c.redirect(path);
      })
      .get('*', (c) =>
        c.html(
          html`<!doctype html><title>Vendrix admin</title>
            <p>Signed in to the admin as ${c.get('session').person.email}.</p>`,
        ),
      );
  },
};
