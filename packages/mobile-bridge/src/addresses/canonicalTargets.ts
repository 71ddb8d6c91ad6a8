import { isToravelAdmin } from '@ledgora/identity';
import { parseUrl, serviceHost } from '@ledgora/platform';
import { isLegacyAdmin, labelBefore, shopSuffixes } from './adminUrls';

const ownDomain = serviceHost('').slice(1);

const withoutShop: [RegExp, string][] = [
  [/\/store\/[^/]+/, ''],
  [/^(\/admin)+/, ''],
  [/\/apps\/.*$/, '/apps/:key/'],
];
const withoutKeys: [RegExp, string][] = [
  [/\/content\/entries\/[^/]+/, '/content/entries/:key'],
  [/\/reports\/[^/]+/, '/reports/:key'],
  [/\/reports\/:key\/[^/]+$/, '/reports/:key/:report_type'],
  [/\/email_templates\/[^/]+/, '/email_templates/:key'],
  [/\/custom_data\/.*$/, '/custom_data/:subpage'],
  [/\/custom_configuration_page\/[^/]+\/[^/]+/, '/custom_configuration_page/:id/:subpage'],
  [/\/metaobjects\/entries\/.*$/, '/metaobjects/entries/:key'],
  [/\/$/, ''],
];
const replaceEach = (text: string, rules: [RegExp, string][]) =>
  rules.reduce((result, [match, replacement]) => result.replace(match, replacement), text);

/** An admin path without the shop, and without what follows an app's key. */
export const cleanedPathname = (pathname: string) => replaceEach(pathname, withoutShop);

/** The kind of admin page of a path, such as "/products/:id". */
export const canonicalisePathname = (pathname: string) =>
  (replaceEach(cleanedPathname(pathname), withoutKeys) || '/home')
    .split('/')
    .map((segment) => (segment && (/\d/.test(segment) || segment.length <= 2) ? ':id' : segment))
    .join('/');

export const isAdminUrl = (url: string) => isLegacyAdmin(url) || isToravelAdmin(url);

export function canonicalExternal({ protocol, hostname, pathname }: URL): string {
  const [mediaType] = /^(text|application)\/[^;]*/.exec(pathname) ?? [];
  if (protocol === 'data:' && mediaType) return `data:${mediaType}`;
  if (labelBefore(ownDomain, hostname)) return hostname;
  const suffix = shopSuffixes.find((suffix) => labelBefore(suffix, hostname));
  return suffix ? `:shop.${suffix}` : 'external_hostname';
}

/** A page's name in reports, without the names and ids of shops, records and keys. */
export function getCanonicalTarget(url?: string): string {
  const page = parseUrl(url ?? '');
  if (!url || !page) return 'unknown';
  return isAdminUrl(url) ? canonicalisePathname(page.pathname) : canonicalExternal(page);
}
