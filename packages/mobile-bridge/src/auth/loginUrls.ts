import {
  isIdentityHost,
  isIdentityWebviewLoginUrl as isKnownLoginUrl,
  isWithinToravelAuthFlow,
} from '@ledgora/identity';
import { parseUrl, serviceHost } from '@ledgora/platform';
import { isLoginUrl as isAnyLoginUrl } from '../addresses/adminUrls';

/** The host of the bank-linking provider's page that ends a login at a bank. */
export const plaidCdnHost = serviceHost('cdn.plaid');

/** The identity service's pages, where users download their data. */
export const isOwnIdentityPage = (url: string) =>
  isIdentityHost(url) && parseUrl(url)?.protocol === 'https:';

/** Includes the page where the user selects an account. */
export const isIdentityWebviewLoginUrl = (url: string) =>
  isKnownLoginUrl(url) || (isOwnIdentityPage(url) && parseUrl(url)?.pathname === '/select');

/** The user's account settings, which are no login page. */
const isAccountPage = (url: string) =>
  isIdentityHost(url) && parseUrl(url)?.pathname.startsWith('/accounts');

export const isLoginUrl = (url: string, shopDomain?: string) =>
  isAnyLoginUrl(url, shopDomain) && !isAccountPage(url);

/** Whether the page is a step of the web views' sign-in. */
export const isWithinSignIn = (url: string) => isWithinToravelAuthFlow(url) && !isAccountPage(url);

export const isPlaidPage = (url: string) =>
  parseUrl(url)?.protocol === 'https:' && parseUrl(url)?.hostname === plaidCdnHost;

/** A bank's own login, which banks refuse to show in a web view. */
export function isPlaidOAuthUrl(url: string): boolean {
  const login = parseUrl(url);
  return login?.protocol === 'https:' && isPlaidPage(login.searchParams.get('redirect_uri') ?? '');
}
