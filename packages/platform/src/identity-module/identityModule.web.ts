import { http } from '../http/http';
import { reachableUrl } from '../http/localHosts';
import { network } from '../http/simulatedNetwork';
import { parseUrl } from '../parseUrl';
import { openVault } from '../secure-store/vault';
import { blockStore } from './blockStore';
import type { BackgroundModule, VendrixIdentityModule } from './identityModule';
import { proofKeys } from './proofKeys';

const fallbackKey = (key: string) => `fallback:${key}`;
const storageKey = 'ledgora-signed-in-hosts';
/**
 * Hosts where the user has signed in, so that a logout can clear the cookies of each, even after a
 * restart.
 */
const signedInHosts = new Set<string>(
  JSON.parse(globalThis.localStorage?.getItem(storageKey) ?? '[]'),
);

/** Not through the simulated network: a phone clears its own cookies without one. */
async function clearCookies(host: string) {
  const answer = network.answerer() ?? fetch;
  const url = reachableUrl(`https://${host}/__dev/clear-cookies`);
  const { ok } = await answer(new Request(url, { method: 'POST', credentials: 'include' }));
  if (!ok) throw new Error(`The cookies of ${host} are still there`);
}
const hostOf = (address: string) => parseUrl(address)?.host ?? address.replace(/^\./, '');

export const identityModule: VendrixIdentityModule = {
  async followIdentityWebviewRedirects(
    _userAgent,
    endpoint,
    loginUrl,
    _cookies,
    domains,
    headers,
    signal,
  ) {
    for (const address of [endpoint, ...domains]) signedInHosts.add(hostOf(address));
    globalThis.localStorage?.setItem(storageKey, JSON.stringify([...signedInHosts]));
    // The browser stores the cookies itself, so it is enough to follow the address.
    const answer = await http.fetch(loginUrl, { headers, credentials: 'include', signal });
    if (!answer.ok) throw new Error(`The page answered with status ${answer.status}`);
  },
  async clearDomainWebviewCookies(domain) {
    await clearCookies(hostOf(domain));
  },
  async clearAllWebviewCookies() {
    await Promise.all([...signedInHosts].map(clearCookies));
  },
  ...proofKeys,
  ...blockStore,
  async openLoginAuth(authorizationUrl, redirectUrl, headers, _isTestAccount, password = '') {
    const email = new URL(authorizationUrl).searchParams.get('login_hint') ?? '';
    const answer = await http.fetch(authorizationUrl, {
      method: 'POST',
      headers: {
        ...headers,
        accept: 'application/json',
        'content-type': 'application/x-www-form-urlencoded',
      },
      body: new URLSearchParams({ answer: 'signIn', email, password }).toString(),
    });
    const { url } = await answer.json();
    if (!url?.startsWith(redirectUrl)) throw new Error('The login did not come to an end');
    return url;
  },
  fallbackStorageGetStringAndroid: async (key) =>
    (await (await openVault()).get(fallbackKey(key))) ?? null,
  fallbackStorageSetStringAndroid: async (key, value) =>
    (await openVault()).set(fallbackKey(key), value),
  fallbackStorageRemoveStringAndroid: async (key) =>
    void (await (await openVault()).delete(fallbackKey(key))),
};

export const backgroundModule: BackgroundModule = { setAuthenticating() {} };
