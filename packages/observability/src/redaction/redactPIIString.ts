export const REDACTED = '[REDACTED]';

/** The prefixes of tokens: the admin's without its underscore, the identity service's with it. */
const adminTokenPrefix = 'ledgora_admin';
const identityTokenPrefix = 'ledgora_at_';

const atom = "[\\w!#$%&'*+/=?^`{|}~-]+";
const quad = '(?:\\d{1,3}\\.){3}\\d{1,3}';
const octet = '(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]?\\d)';
const network = '(?:twitter\\.com|facebook\\.com|instagram\\.com|linkedin\\.com/in|tiktok\\.com)';
const credentialNames = [
  'api[-_]?key',
  '(?:access|auth|oauth|refresh|session|id)[-_]?token',
  'client[-_]?secret',
  '(?:secret|private|public|ssh)[-_]?key',
  'jwt|pem|rsa|dsa|ecdsa',
].join('|');
const credentialHint = new RegExp(
  `key|token|secret|bearer|jwt|pem|rsa|dsa|${adminTokenPrefix}|${identityTokenPrefix}`,
  'i',
);

/**
 * Matches an e-mail address, or a whole run of letters without one, so that each is searched only
 * once. An address has at most 254 characters.
 */
const addressOrWord = (() => {
  const domain = `(?:(?:[a-zA-Z\\d-]+\\.)+[a-zA-Z]{2,}|localhost|${quad}|\\[${quad}\\])`;
  const quoted = '"(?:[^"\\\\]|\\\\.){0,254}"';
  return new RegExp(`${atom}(?:\\.${atom})*(?:@${domain})?|${quoted}@${domain}`, 'g');
})();
const redactAddresses = (text: string) =>
  text.includes('@')
    ? text.replace(addressOrWord, (found) => (found.includes('@') ? REDACTED : found))
    : text;

/** Applied in this order, after e-mail addresses have been removed. */
const secrets: { pattern: RegExp; mayOccur?: (text: string) => boolean }[] = [
  // Card numbers: with a known prefix, or as four groups of four digits.
  {
    pattern: new RegExp(
      `\\b(?:${[
        '4\\d{12}(?:\\d{2})?',
        '[25][1-7]\\d{12}',
        '(?:6011|65\\d{2})\\d{10}',
        '3[47]\\d{11}',
        '3(?:0[0-5]|[68]\\d)\\d{9}',
        '(?:2131|1800|35\\d{3})\\d{6}',
        '(?:\\d{4}[-_ ]?){3}\\d{4}',
      ].join('|')})\\b`,
      'g',
    ),
  },
  // IPv4 addresses, but not version numbers with five parts.
  { pattern: new RegExp(`(?<!\\d\\.)\\b${octet}(?:\\.${octet}){3}\\b(?!\\.\\d)`, 'g') },
  // Social security numbers.
  { pattern: /\b(?:\d{3}[-.]?\d{2}[-.]?\d{4}|\d{3}[-_]\d{3}[-_]\d{3})\b/g },
  // The second machine-readable line of a passport.
  {
    pattern: /\b[A-Z\d<]{9}\d[A-Z]{3}\d{7}[A-Z]\d{7}[A-Z\d<]{14}\d{2}\b/g,
    mayOccur: (text) => text.length >= 44,
  },
  // Names in social networks.
  {
    pattern: new RegExp(`(?:@|https?://(?:www\\.)?${network}/)\\w+\\b(?!\\.)`, 'g'),
    mayOccur: (text) => text.includes('@') || text.includes('/'),
  },
  // Tokens, keys and passwords.
  {
    pattern: new RegExp(
      `\\b(?:bearer\\s+\\S+|(?:${adminTokenPrefix}|${identityTokenPrefix}).*|(?:${credentialNames})[:=\\s]+\\S+)`,
      'gi',
    ),
    mayOccur: (text) => credentialHint.test(text),
  },
  // Phone numbers.
  { pattern: /(?:\+\d{1,3}\s*)?\(?\d{3}\)?[\s._-]*\d{3}[\s._-]*\d{4}/g },
];

/** Removes everything that looks like personal data or a secret. */
export function redactPIIString(text: string): string;
export function redactPIIString(text: string | undefined): string | undefined;
export function redactPIIString(text: string | undefined): string | undefined {
  if (!text || text === REDACTED) return text;
  return secrets.reduce(
    (left, { pattern, mayOccur }) =>
      !mayOccur || mayOccur(left) ? left.replace(pattern, REDACTED) : left,
    redactAddresses(text),
  );
}
