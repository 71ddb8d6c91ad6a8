import { createService, samplePassword, until } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { IdentityClient, type IdentityConfig, type IdentityEvent, StorageType } from './index';

/** Nothing keeps cookies here. Without them the site leads to its login only who loads a page. */
export const asPage = { optionalAdditionalHeaders: { accept: 'text/html' } };

export const params = { audience: 'bank', scopes: ['banking.manage'] };
const prompt = { title: 'Unlock', subtitle: 'Ledgora', cancel: 'Cancel' };

/** A fresh phone with its own identity service, and the means to watch both. */
export function createIdentitySetting(config: Partial<IdentityConfig> = {}) {
  deviceSimulator.reset();
  const service = createService();
  const requests: string[] = [];
  const forms: string[] = [];
  const refreshTokens: string[] = [];
  let isHolding = false;
  let beforeAnswer = async (_path: string, _form: string) => {};
  /** The web views' sign-in, which a browser would send along by itself. */
  let cookie = '';
  deviceSimulator.network.connect(async (request) => {
    const path = new URL(request.url).pathname;
    const form = request.method === 'POST' ? await request.clone().text() : '';
    if (form) forms.push(form);
    requests.push(`${request.method} ${path} ${/grant_type=\w+/.exec(form)?.[0] ?? ''}`.trim());
    request.headers.set('cookie', cookie);
    const first = await service.fetch(request);
    cookie = first.headers.get('x-dev-set-cookie') ?? cookie;
    const answer = await followRedirects(first, request);
    if (path === '/oauth/token') {
      const { refresh_token } = await answer.clone().json();
      if (refresh_token) refreshTokens.push(refresh_token);
    }
    await beforeAnswer(path, form);
    return answer;
  });
  /** As a phone does, which then tells the final address. */
  async function followRedirects(answer: Response, asked: Request): Promise<Response> {
    const { headers } = asked;
    const location = answer.headers.get('location');
    if (!location) return answer;
    const url = new URL(location, asked.url).href;
    if (new URL(url).port !== new URL(asked.url).port) throw new Error(`Nobody answers at ${url}`);
    const final = await service.fetch(new Request(rewriteAddress(url), { headers }));
    return Object.defineProperty(final, 'url', { value: rewriteAddress(url) });
  }
  let rewriteAddress = (url: string) => url;
  const events: IdentityEvent[] = [];

  return {
    service,
    events,
    count: (request: string) => requests.filter((sent) => sent === request).length,
    /** Changes the addresses that redirects lead to, as somebody on the way might. */
    rewriteRedirects(rewrite: (url: string) => string) {
      rewriteAddress = rewrite;
    },
    /** What was sent to the service. */
    forms,
    /** All that the service has issued so far. */
    refreshTokens,
    /** The refresh tokens that the service still takes. */
    aliveTokens: () =>
      refreshTokens.filter((token) => service.world.sessions.sessionToRefresh(token)),
    /** Loses the next answers for a path, or only those to forms that hold a text. */
    dropAnswers(path: string, count = Number.POSITIVE_INFINITY, about = '') {
      let left = count;
      beforeAnswer = async (asked, form) => {
        if (asked === path && form.includes(about) && left-- > 0)
          throw new Error('The answer was lost');
      };
    },
    /** Holds back the answers for a path, or only to such forms, until the test lets them go. */
    holdAnswers(path: string, about = '') {
      let release = () => {};
      isHolding = false;
      const held = new Promise<void>((resolve) => {
        release = resolve;
      });
      beforeAnswer = async (asked, form) => {
        if (asked !== path || !form.includes(about)) return;
        isHolding = true;
        await held;
      };
      return release;
    },
    /** Waits until the first of those answers is held back. */
    answerIsHeld: () => until(() => isHolding),
    /** The app as it starts: what lay in memory is gone. */
    startApp() {
      const client = new IdentityClient({
        identityUrl: 'https://identity.ledgora.localhost',
        identityOAuthConfig: {
          clientConfig: { clientId: '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713' },
          pinRedirectUrl: 'https://identity.ledgora.localhost/pin/callback',
          redirectUrl: 'com.vendrix.ledgora://auth/callback',
          scopes: ['openid', 'email'],
        },
        buildType: 'production',
        userAgent: 'Test',
        storageType: StorageType.InMemory,
        accountBiometricAuthenticationOptions: { prompt },
        retryBackoffConfig: { baseDelayMs: 1, maxDelayMs: 5 },
        ...config,
      });
      client.addIdentityEventListener((event) => events.push(event));
      return client;
    },
    signInAs(name: 'owner' | 'solo' | 'guest') {
      deviceSimulator.login.set({ email: `${name}@harbor.example`, password: samplePassword });
    },
    controls(name: 'owner' | 'solo' | 'guest') {
      const person = service.world.person(`${name}@harbor.example`);
      if (!person) throw new Error(`Nobody is called ${name}`);
      return service.world.controls(person);
    },
  };
}
