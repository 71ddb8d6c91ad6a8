/** Splits a header with several cookies, whose expiry dates may contain commas. */
export const extractSetCookieHeader = (header: string): string[] =>
  header
    .split(/,(?=\s*[^\s;,=]+=)/)
    .map((cookie) => cookie.trim())
    .filter(Boolean);

/** Each cookie of a header, with the URL that it belongs to. */
export function extractCookiesAndDomains(header: string, fallbackOrigin: string) {
  const cookieStrings = extractSetCookieHeader(header);
  const domains = cookieStrings.map((cookie) => {
    const domain = /;\s*domain\s*=\s*([^;]+)/i.exec(cookie)?.[1]?.trim();
    if (!domain) return fallbackOrigin;
    return domain.startsWith('https://') ? domain : `https://${domain}`;
  });
  return { cookieStrings, domains };
}
