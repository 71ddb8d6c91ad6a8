import { randomBytes } from 'node:crypto';
import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { samplePassword } from '../people';
import type { World } from '../world';
import { handOverPage, loginPage, problemPage, twoStepPage } from './pages';
import type { Session } from './sessions';

/** The apps that may ask people to sign in, each with the addresses it may be answered at. */
const clients: Record<string, readonly string[]> = {
  '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713': ['com.vendrix.ledgora://auth/callback'],
};

/** What this browser remembers of whoever signed in last. */
interface Remembered extends Pick<Session, 'person' | 'authTime' | 'amr'> {
  /** The latest session that came of it; a logout there ends the memory too. */
  session?: Session;
}

export function createBrowserLogin(world: World) {
  const browsers = new Map<string, Remembered>();

  return async (c: Context): Promise<Response> => {
    const query = c.req.query();
    const { client_id: clientId = '', redirect_uri: redirectUri = '' } = query;
    if (!clients[clientId]?.includes(redirectUri))
      return c.html(problemPage('The app that opened this page is not known here.'), 400);

    /** A test without a browser reads the address that the page would hand over. */
    const readsPages = !c.req.header('accept')?.includes('application/json');
    const port = new URL(c.req.url).port;
    const handOver = (message: { type: string; url?: string }) =>
      readsPages
        ? c.html(handOverPage(message, `http://ledgora.localhost${port && `:${port}`}`))
        : c.json(message);
    const redirect = (answer: Record<string, string>) => {
      const params = new URLSearchParams({ ...answer, state: query.state ?? '' });
      return handOver({ type: 'redirect', url: `${redirectUri}?${params}` });
    };

    if (query.response_type !== 'code') return redirect({ error: 'unsupported_response_type' });
    if (!query.scope?.split(' ').includes('openid')) return redirect({ error: 'invalid_scope' });
    if (query.code_challenge_method !== 'S256' || !query.code_challenge)
      return redirect({ error: 'invalid_request' });

    const finish = (login: Remembered) => {
      const session = world.sessions.open(login.person, clientId, login.amr);
      session.authTime = login.authTime;
      login.session = session;
      const code = world.sessions.grantCode({
        session,
        clientId,
        redirectUri,
        scope: query.scope ?? '',
        codeChallenge: query.code_challenge ?? '',
        nonce: query.nonce,
      });
      return redirect({ code, fwd: 'country=US' });
    };

    const prompts = query.prompt?.split(' ') ?? [];
    const known = browsers.get(getCookie(c, 'identity_session') ?? '');
    const remembered = known?.session?.revoked ? undefined : known;

    if (c.req.method === 'GET') {
      const mustAsk =
        prompts.includes('login') || prompts.includes('user_presence') || query.sso === 'false';
      if (remembered && !mustAsk) return finish(remembered);
      return c.html(loginPage({ email: query.login_hint }));
    }

    const form = await c.req.formData();
    const email = String(form.get('email') ?? '');
    switch (form.get('answer')) {
      case 'cancel':
        return handOver({ type: 'cancel' });
      case 'deny':
        return redirect({ error: 'access_denied' });
      case 'enableTwoStep':
      case 'skipTwoStep':
        if (!remembered) return c.html(loginPage({ email: query.login_hint }));
        remembered.person.twoStepEnabled ||= form.get('answer') === 'enableTwoStep';
        return finish(remembered);
    }

    const person = world.person(email);
    if (!person || form.get('password') !== samplePassword)
      return readsPages
        ? c.html(loginPage({ email, problem: "The email and password don't match." }), 401)
        : c.json({ type: 'wrongPassword' }, 401);

    if (world.controls(person).stepUp !== 'none') person.proof = 'signIn';
    const login: Remembered = {
      person,
      authTime: Math.floor(Date.now() / 1000),
      amr: person.twoStepEnabled ? ['pwd', 'mfa'] : ['pwd'],
    };
    const browser = randomBytes(18).toString('base64url');
    browsers.set(browser, login);
    setCookie(c, 'identity_session', browser, { httpOnly: true, sameSite: 'Lax', path: '/' });
    if (prompts.includes('tfa') && !person.twoStepEnabled) {
      if (readsPages) return c.html(twoStepPage());
      person.twoStepEnabled = true;
    }
    return finish(login);
  };
}
