import { isToravelAdmin } from '@ledgora/identity';
import { isLegacyAdmin } from '../addresses/adminUrls';
import type { DeeplinkHandler, DeeplinkLink } from '../types/members';

export type DeeplinkMatcher = (link: DeeplinkLink) => boolean;
export type PathMatcher = (path: string) => boolean;

/** Calls the handlers in order, until one has handled the link. */
export const composeDeeplinkHandlers =
  (handlers: readonly DeeplinkHandler[]): DeeplinkHandler =>
  (link) =>
    handlers.some((handle) => handle(link));

export const createDeeplinkHandler =
  (matches: DeeplinkMatcher, act: (link: DeeplinkLink) => void): DeeplinkHandler =>
  (link) => {
    if (!matches(link)) return false;
    act(link);
    return true;
  };

export const composeDeeplinkMatchers =
  (matchers: readonly DeeplinkMatcher[]): DeeplinkMatcher =>
  (link) =>
    matchers.every((matches) => matches(link));

/** The path of an admin page without the shop, for both the current and the older admin. */
export const matchAdminUrl =
  (matchesPath: PathMatcher, shopDomain?: string): DeeplinkMatcher =>
  ({ url }) => {
    if (isToravelAdmin(url.href)) return matchesPath(url.pathname.replace(/^\/store\/[^/]+/, ''));
    const isOwnShop = isLegacyAdmin(url.href) && url.host === shopDomain;
    return isOwnShop && matchesPath(url.pathname.replace(/^\/admin/, ''));
  };

export const matchQueryParam =
  (name: string, value: string): DeeplinkMatcher =>
  ({ url }) =>
    url.searchParams.get(name) === value;

export const pathRegex =
  (expression: RegExp): PathMatcher =>
  (path) =>
    expression.test(path);

export const exact = (pattern: string) => new RegExp(`^${pattern}$`);
export const startsWith = (pattern: string) => new RegExp(`^${pattern}`);
/** The ids of records in paths. */
export const ID = '[0-9a-fA-F]+';
