import {
  isIdentityHost,
  isIdentityWebviewLoginUrl as isKnownLoginUrl,
  isWithinToravelAuthFlow,
} from '@ledgora/identity';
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
const isAccountPage = (url: string) =>
  isIdentityHost(url) && parseUrl(url)?.pathname.startsWith('/accounts');

export const isLoginUrl = (url: string, shopDomain?: string) =>
  isAnyLoginUrl(url, shopDomain) && !isAccountPage(url);

/** Whether the page belongs to a sign-in of the web views that hasn't ended yet. */
export const isWithinSignIn = (url: string) => isWithinToravelAuthFlow(url) && !isAccountPage(url);

export const isPlaidPage = (url: string) =>
  parseUrl(url)?.protocol === 'https:' && parseUrl(url)?.hostname === plaidCdnHost;

/** A bank's own login, which the bank shows in no web view. */
export function isPlaidOAuthUrl(url: string): boolean {
  const login = parseUrl(url);
  return login?.protocol === 'https:' && isPlaidPage(login.searchParams.get('redirect_uri') ?? '');
}
