import { createService, samplePassword, until } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { IdentityClient, type IdentityConfig, type IdentityEvent, StorageType } from './index';

/** Tests keep no cookies. Without them, the site redirects only page loads to its login. */
export const asPage = { optionalAdditionalHeaders: { accept: 'text/html' } };

export const params = { audience: 'bank', scopes: ['banking.manage'] };
const prompt = { title: 'Unlock', subtitle: 'Ledgora', cancel: 'Cancel' };

/** A new phone with its own identity service, both under the test's control. */
export function createIdentitySetting(config: Partial<IdentityConfig> = {}) {
  deviceSimulator.reset();
  const service = createService();
  const requests: string[] = [];
  const forms: string[] = [];
  const refreshTokens: string[] = [];
  let isHolding = false;
  let beforeAnswer = async (_path: string, _form: string) => {};
  /** The cookie that signs web views in. A browser would send it by itself. */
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
  /** Follows redirects like a phone, whose response has the final URL. */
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
    /** Changes the URLs of redirects, as an attacker might. */
    rewriteRedirects(rewrite: (url: string) => string) {
      rewriteAddress = rewrite;
    },
    /** The bodies of all POST requests. */
    forms,
    /** All refresh tokens that the service has issued. */
    refreshTokens,
    /** The refresh tokens that are still valid. */
    aliveTokens: () =>
      refreshTokens.filter((token) => service.world.sessions.sessionToRefresh(token)),
    /** Drops the next responses for a path, or only those to requests that contain a text. */
    dropAnswers(path: string, count = Number.POSITIVE_INFINITY, about = '') {
      let left = count;
      beforeAnswer = async (asked, form) => {
        if (asked === path && form.includes(about) && left-- > 0)
          throw new Error('The answer was lost');
      };
    },
    /** Holds back the responses for a path, or only to such requests, until the returned function is called. */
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
    /** Waits until the first response is held back. */
    answerIsHeld: () => until(() => isHolding),
    /** Starts the app again, without anything that was in memory. */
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
