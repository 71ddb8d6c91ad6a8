import type { Context } from 'hono';
import type { Browsers } from './browsers';
import { loginPage, profilePage } from './pages';

const goesTo = 'your profile';

/** Shows people their own profile, which the app opens in the phone's browser. */
export const createProfile =
  (browsers: Browsers) =>
  async (c: Context): Promise<Response> => {
    if (c.req.method === 'GET') {
      const person = browsers.whoIsIn(c)?.person;
      const isTheirs = person?.sub === c.req.param('sub');
      return c.html(person && isTheirs ? profilePage(person) : loginPage({ goesTo }));
    }
    const form = await c.req.formData();
    const email = String(form.get('email') ?? '');
    const login = browsers.signIn(c, email, form.get('password'));
    return login
      ? c.html(profilePage(login.person))
      : c.html(loginPage({ goesTo, email, isWrong: true }), 401);
  };
