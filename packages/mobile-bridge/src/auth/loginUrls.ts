import { isIdentityHost, isIdentityWebviewLoginUrl as isKnownLoginUrl } from '@ledgora/identity';
import { serviceHost } from '@ledgora/platform';
import { isLoginUrl as isAnyLoginUrl, parseUrl } from '../addresses/adminUrls';

/** From here the bank-linking provider serves the page that ends a login at a bank. */
export const plaidCdnHost = serviceHost('cdn.plaid');

/** Web views may be asked to choose an account, too. */
export const isIdentityWebviewLoginUrl = (url: string) =>
  isKnownLoginUrl(url) ||
  (isIdentityHost(url) &&
    parseUrl(url)?.protocol === 'https:' &&
    parseUrl(url)?.pathname === '/select');

/** Where people manage their account they are signed in already. */
export const isLoginUrl = (url: string, shopDomain?: string) =>
  isAnyLoginUrl(url, shopDomain) &&
  !(isIdentityHost(url) && parseUrl(url)?.pathname.startsWith('/accounts'));

/** A bank's own login, which the bank shows in no web view. */
export function isPlaidOAuthUrl(url: string): boolean {
  const login = parseUrl(url);
  const target = parseUrl(login?.searchParams.get('redirect_uri') ?? '');
  const isSecure = login?.protocol === 'https:' && target?.protocol === 'https:';
  return isSecure && target.hostname === plaidCdnHost;
}
