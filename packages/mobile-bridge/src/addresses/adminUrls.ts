import {
  adminWebHosts,
  isIdentityHost,
  isToravelAdminHost,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  SHOP_HOST_SUFFIX,
} from '@ledgora/identity';
import { parseUrl, serviceHost } from '@ledgora/platform';
import { MobileBridgeStandardEvent } from '../types/events';
import type { Analytics } from '../types/members';

const [adminWebHost = '', developmentAdminWebHost = adminWebHost] = adminWebHosts;
export const appStoreHost = serviceHost('apps');
export const shopSuffixes = [SHOP_HOST_SUFFIX, LOCAL_DEV_MY_SHOP_HOST_POSTFIX];

/** An empty admin page, for views in the cache. */
export const CACHED_WEBVIEW_PATH = '/cached-web-view';

/** No page at all. */
export const BLANK_PAGE = 'about:blank';

/** The label before a suffix; undefined if there are several. */
export function labelBefore(suffix: string, host: string): string | undefined {
  const label = host.endsWith(`.${suffix}`) ? host.slice(0, -suffix.length - 1) : '';
  return label && !label.includes('.') ? label : undefined;
}

const shopHandle = (shopDomain: string) => shopDomain.split('.')[0] ?? '';

export const createLegacyAdminUrl = (shopDomain: string, path: string) =>
  `https://${shopDomain}/admin${path}`;

export const getToravelHost = (shopDomain: string) =>
  shopDomain.endsWith(LOCAL_DEV_MY_SHOP_HOST_POSTFIX) ? developmentAdminWebHost : adminWebHost;

export const createToravelAdminUrl = (shopDomain: string, path: string) =>
  `https://${getToravelHost(shopDomain)}/store/${shopHandle(shopDomain)}${path}`;

export function createCachedWebViewUrl(shopDomain?: string, isToravel?: boolean): string {
  if (!shopDomain) return BLANK_PAGE;
  const create = isToravel ? createToravelAdminUrl : createLegacyAdminUrl;
  return create(shopDomain, CACHED_WEBVIEW_PATH);
}

/** The URL of a path in a shop's admin; undefined for other paths. */
export function createAdminUrl(path: string, shopDomain?: string): URL | undefined {
  if (!shopDomain) return undefined;
  if (path.startsWith(`/store/${shopHandle(shopDomain)}`))
    return new URL(path, `https://${getToravelHost(shopDomain)}`);
  return path.startsWith('/admin') ? new URL(path, `https://${shopDomain}`) : undefined;
}

export function isLegacyAdmin(url: string): boolean {
  const { hostname = '', pathname = '' } = parseUrl(url) ?? {};
  return (
    shopSuffixes.some((suffix) => labelBefore(suffix, hostname)) && pathname.startsWith('/admin')
  );
}

const pathOn = (shopDomain: string | undefined, url: string) => {
  const page = parseUrl(url);
  return shopDomain && page?.host === shopDomain ? page.pathname : undefined;
};

export function isLegacyAdminUrl(url: string, shopDomain?: string): boolean {
  const path = pathOn(shopDomain, url) ?? '';
  return path.startsWith('/admin') && !path.startsWith('/admin/app_store');
}

export const isLegacyAdminRootUrl = (url: string, shopDomain?: string) =>
  /^\/admin\/?$/.test(pathOn(shopDomain, url) ?? '');

const isSecure = (url: string) => parseUrl(url)?.protocol === 'https:';

export const isLoginUrl = (url: string, shopDomain?: string) =>
  isSecure(url) &&
  (isIdentityHost(url) ||
    (/^\/admin\/auth\/login\/?$/.test(pathOn(shopDomain, url) ?? '') && !parseUrl(url)?.search));

export const isAuthenticateUrl = (url: string, shopDomain?: string) =>
  isSecure(url) && /^\/admin\/authenticate\/?$/.test(pathOn(shopDomain, url) ?? '');

/**
 * Whether a page may talk to the app. A view can navigate to any other site, which must not get access to the
 * bridge. That includes the storefront on a shop's own domain.
 */
export const isTrusted = (url: string, shopDomain?: string) =>
  isSecure(url) &&
  !parseUrl(url)?.port &&
  (isToravelAdminHost(url) ||
    parseUrl(url)?.hostname === appStoreHost ||
    isLegacyAdminUrl(url, shopDomain));

/** The URL that signs a web view in to a shop's own admin and redirects to the page; undefined on failure. */
export async function generateLegacyAuthenticatedUrl(
  url: string,
  shopDomain: string,
  generateToken: () => Promise<string | undefined>,
  analytics?: Pick<Analytics, 'trackEvent'>,
): Promise<string | undefined> {
  try {
    const token = await generateToken();
    if (!token) return undefined;
    const returnTo = encodeURIComponent(url);
    return `https://${shopDomain}/admin/auth/login?login_token=${token}&return_to=${returnTo}`;
  } catch {
    analytics?.trackEvent({
      type: MobileBridgeStandardEvent.AUTH_LEGACY_FAILURE,
      payload: { url },
    });
    return undefined;
  }
}
