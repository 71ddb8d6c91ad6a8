import type { Context } from 'hono';
import type { World } from '../world';
import type { Browsers, Remembered } from './browsers';
import { handOverPage, loginPage, problemPage, twoStepPage } from './pages';

export function createBrowserLogin(world: World, browsers: Browsers) {
  return async (c: Context): Promise<Response> => {
    const query = c.req.query();
    const { client_id: clientId = '', redirect_uri: redirectUri = '' } = query;
    if (!world.clients.mayBeAnsweredAt(clientId, redirectUri))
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
      const code = world.sessions.grantCode({
        session: browsers.open(login, clientId),
        clientId,
        redirectUri,
        scope: query.scope ?? '',
        codeChallenge: query.code_challenge ?? '',
        nonce: query.nonce,
      });
      return redirect({ code, fwd: 'country=US' });
    };

    const prompts = query.prompt?.split(' ') ?? [];
    const remembered = browsers.whoIsIn(c);
    const lacksTwoStep = ({ person }: Remembered) =>
      prompts.includes('tfa') && !person.twoStepEnabled;
    const ask = (more: object = {}) =>
      loginPage({ goesTo: 'Ledgora', email: query.login_hint, ...more });

    if (c.req.method === 'GET') {
      const mustAsk =
        prompts.includes('login') || prompts.includes('user_presence') || query.sso === 'false';
      if (remembered && !mustAsk)
        return lacksTwoStep(remembered) && readsPages ? c.html(twoStepPage()) : finish(remembered);
      return c.html(ask());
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
        if (!remembered) return c.html(ask());
        remembered.person.twoStepEnabled ||= form.get('answer') === 'enableTwoStep';
        return finish(remembered);
    }

    const login = browsers.signIn(c, email, form.get('password'));
    if (!login)
      return readsPages
        ? c.html(ask({ email, isWrong: true }), 401)
        : c.json({ type: 'wrongPassword' }, 401);
    if (lacksTwoStep(login)) {
      if (readsPages) return c.html(twoStepPage());
      login.person.twoStepEnabled = true;
    }
    return finish(login);
  };
}
