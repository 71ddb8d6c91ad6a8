import type { Context } from 'hono';
import { onwardPage } from '../webPage';
import type { World } from '../world';
import type { Browsers, Remembered } from './browsers';
import { loginPage, problemPage } from './pages';

/** What the identity service calls the admin web app. */
export const adminClientId = 'admin-web';
const adminHost = 'admin.ledgora.localhost';

/**
 * Signs people in to pages of the admin that they open outside the app, and leads them back there
 * with a code that the admin takes once.
 */
export const createWebLogin =
  (world: World, browsers: Browsers) =>
  async (c: Context): Promise<Response> => {
    const asked = c.req.query('redirect') ?? '';
    const target = URL.canParse(asked) ? new URL(asked) : undefined;
    if (target?.hostname !== adminHost)
      return c.html(problemPage('It leads to a page that is not known here.'), 400);

    const goBack = (login: Remembered) => {
      const code = world.sessions.grantCode({
        session: login.session ?? browsers.open(login, adminClientId),
        clientId: adminClientId,
        redirectUri: target.href,
        scope: '',
        codeChallenge: '',
      });
      return onwardPage(`${target.origin}/login/return?code=${code}`);
    };

    if (c.req.method === 'GET') {
      const known = c.req.query('prompt') === 'login' ? undefined : browsers.whoIsIn(c);
      return c.html(known ? goBack(known) : loginPage({ goesTo: 'the admin' }));
    }
    const form = await c.req.formData();
    const email = String(form.get('email') ?? '');
    const login = browsers.signIn(c, email, form.get('password'));
    return login
      ? c.html(goBack(login))
      : c.html(loginPage({ goesTo: 'the admin', email, isWrong: true }), 401);
  };
