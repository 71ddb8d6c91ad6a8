import { http } from '../http/http';
import { openVault } from '../secure-store/vault';
import type { BackgroundModule, VendrixIdentityModule } from './identityModule';

const fallbackKey = (key: string) => `fallback:${key}`;
/** Domains that were signed in to, so that a log-out can clear each of them. */
const signedInDomains = new Set<string>();

const clearCookies = (domain: string) =>
  http.fetch(`https://${domain}/__dev/clear-cookies`, { method: 'POST', credentials: 'include' });
const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).host : address);

export const identityModule: VendrixIdentityModule = {
  async followIdentityWebviewRedirects(_userAgent, endpoint, loginUrl, _cookies, domains, headers) {
    for (const domain of [hostOf(endpoint), ...domains])
      signedInDomains.add(domain.replace(/^\./, ''));
    // The browser keeps the cookies of the sign-in itself; what is left is to follow its address.
    const answer = await http.fetch(loginUrl, { headers, credentials: 'include' });
    if (!answer.ok) throw new Error(`The page answered with status ${answer.status}`);
  },
  async clearDomainWebviewCookies(domain) {
    signedInDomains.delete(hostOf(domain));
    await clearCookies(hostOf(domain));
  },
  async clearAllWebviewCookies() {
    const domains = [...signedInDomains];
    signedInDomains.clear();
    await Promise.all(domains.map(clearCookies));
  },
  fallbackStorageGetStringAndroid: async (key) =>
    (await (await openVault()).get(fallbackKey(key))) ?? null,
  fallbackStorageSetStringAndroid: async (key, value) =>
    (await openVault()).set(fallbackKey(key), value),
  fallbackStorageRemoveStringAndroid: async (key) =>
    void (await (await openVault()).delete(fallbackKey(key))),
};

export const backgroundModule: BackgroundModule = { setAuthenticating() {} };
