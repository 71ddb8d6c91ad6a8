import { parseUrl } from '@ledgora/platform';
import {
  adminWebHosts,
  identityHosts,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  SHOP_HOST_SUFFIX,
} from './settings';
import { IdentityAccessToken } from './tokens';

export const TRUST_CHALLENGE_COMPLETE_PATH = '/noop';
export const TRUST_CHALLENGE_COMPLETE_PARAM = 'trust_challenge_complete';

const isOn = (hosts: readonly string[], url: string) =>
  hosts.includes(parseUrl(url)?.hostname ?? '');

export const isIdentityHost = (url: string) => isOn(identityHosts, url);
export const isToravelAdminHost = (url: string) => isOn(adminWebHosts, url);

export const isToravelAdmin = (url: string) =>
  isToravelAdminHost(url) && /^\/store\/[^/]/.test(parseUrl(url)?.pathname ?? '');

const loginPaths = ['/login', '/lookup', '/oauth/authorize', '/session-service/login'];
export function isIdentityWebviewLoginUrl(url: string): boolean {
  const { protocol, pathname = '' } = parseUrl(url) ?? {};
  return protocol === 'https:' && isIdentityHost(url) && loginPaths.includes(pathname);
}

export const isWithinToravelAuthFlow = (url: string) =>
  isIdentityHost(url) || (isToravelAdminHost(url) && parseUrl(url)?.pathname === '/login');

/** If the URL is a login page that asks for two-step authentication, returns the page that follows it. */
export function getRedirectPathIfTfaChallenge(url: string): string | null {
  const page = parseUrl(url);
  if (!page || !isToravelAdminHost(url) || page.pathname !== '/login') return null;
  if (page.searchParams.get('tfa_prompt') !== 'true') return null;
  const values = ['redirect', 'returnPath', 'return_url']
    .map((name) => page.searchParams.getAll(name))
    .find((list) => list.length > 0);
  return values?.at(-1) ?? null;
}

export const isChallengeUrl = (value: unknown): boolean =>
  typeof value === 'string' &&
  isToravelAdminHost(value) &&
  /^\/(public_)?challenges\//.test(parseUrl(value)?.pathname ?? '');

export const buildCompleteUrl = (adminWebHost: string, path: string) =>
  `https://${adminWebHost}${path}?${TRUST_CHALLENGE_COMPLETE_PARAM}=1`;

/** Returns to `completeUrl` after the challenge. If challenges are nested, the innermost one returns there. */
export function buildLaunchUrl(challengeUrl: string, completeUrl: string): string {
  const url = parseUrl(challengeUrl);
  if (!url) return challengeUrl;
  const next = url.searchParams.get('return_url');
  url.searchParams.set(
    'return_url',
    next && isChallengeUrl(next) ? buildLaunchUrl(next, completeUrl) : completeUrl,
  );
  return url.toString();
}

export function buildOriginWhitelist(
  adminWebHost: string,
  identityHost: string,
  challengeUrl: string,
): string[] {
  const hosts = [adminWebHost, identityHost, parseUrl(challengeUrl)?.host].filter(Boolean);
  return [...new Set(hosts.map((host) => `https://${host}`))];
}

export const buildTrustChallengeWebViewUrls = ({
  adminWebHost,
  identityHost,
  challengeUrl,
}: {
  adminWebHost: string;
  identityHost: string;
  challengeUrl: string;
}) => ({
  launchUrl: buildLaunchUrl(
    challengeUrl,
    buildCompleteUrl(adminWebHost, TRUST_CHALLENGE_COMPLETE_PATH),
  ),
  originWhitelist: buildOriginWhitelist(adminWebHost, identityHost, challengeUrl),
});

export function detectCompletion(url: string, adminWebHost: string): boolean {
  const page = parseUrl(url);
  return (
    page?.host === adminWebHost &&
    page.pathname === TRUST_CHALLENGE_COMPLETE_PATH &&
    page.searchParams.get(TRUST_CHALLENGE_COMPLETE_PARAM) === '1'
  );
}

const literal = (text: string) => text.replaceAll('.', '\\.');
const shopHost = new RegExp(
  `^([^.]+)\\.(?:${[SHOP_HOST_SUFFIX, LOCAL_DEV_API_HOST_POSTFIX, LOCAL_DEV_MY_SHOP_HOST_POSTFIX]
    .map(literal)
    .join('|')})`,
);

export function getShopNameFromLegacyUrl(url: string): string | null {
  const page = parseUrl(url);
  if (!page?.pathname.startsWith('/admin')) return null;
  return shopHost.exec(page.hostname)?.[1] ?? null;
}

/** The admin's path for a page that used to be on the shop's own host. */
export function convertToRelativeToravelAdminPath(
  url: string,
  adminWebHost: string,
): string | null {
  const page = parseUrl(url);
  if (!page) return null;
  if (page.hostname === adminWebHost) return page.pathname + page.search;
  const shopName = getShopNameFromLegacyUrl(url);
  const [, first, ...rest] = page.pathname.split('/');
  if (!shopName || first !== 'admin') return null;
  return `/${['store', shopName, ...rest].join('/')}${page.search}`;
}

export function convertToFullToravelAdminUrl(url: string, adminWebHost: string): string | null {
  const page = parseUrl(url);
  if (!page) return null;
  if (page.hostname === adminWebHost) return url;
  const path = convertToRelativeToravelAdminPath(url, adminWebHost);
  return path === null ? url : `https://${adminWebHost}${path}`;
}

export const isIdentityAccessToken = (value: unknown): value is IdentityAccessToken =>
  value instanceof IdentityAccessToken;
