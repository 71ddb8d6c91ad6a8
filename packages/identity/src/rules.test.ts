import { bytesToBase64Url, utf8ToBytes } from '@ledgora/platform';
import { parseIdToken } from './account';
import { getAppAuthCardinalitySafeError } from './appAuthErrors';
import { extractCookiesAndDomains } from './network/cookies';
import { buildPromptParameters, buildUXParameters, countryCodeOf } from './session/loginParameters';
import { AccessToken, LogoutMarker } from './tokens';
import {
  buildTrustChallengeWebViewUrls,
  convertToFullToravelAdminUrl,
  getRedirectPathIfTfaChallenge,
  isChallengeUrl,
  isIdentityWebviewLoginUrl,
} from './urls';
import { validateUserInfoResponse } from './validators';

test.each([
  [undefined, undefined, 'unknown_error', 'unknown_error', 'serverError'],
  ['browser_not_found', 'any', 'browser_not_found', 'browser_not_found', 'noBrowser'],
  ['configuration_error', 'Network error', 'configuration_error', 'Network error', 'serverError'],
  [
    'authentication_error',
    'a network ERROR',
    'authentication_error',
    'Network error',
    'networkError',
  ],
  [
    'x',
    'Failed to fetch configuration',
    'unknown_error',
    'Failed to fetch configuration',
    'networkError',
  ],
  [
    'token_exchange_failed',
    'Invalid ID Token',
    'token_exchange_failed',
    'Invalid ID Token',
    'idTokenValidationFailedError',
  ],
  [
    'authentication_error',
    'User cancelled flow',
    'authentication_error',
    'User cancelled flow',
    'userCancelledFlow',
  ],
])(
  'the browser’s error %s (%s) is classified',
  (code, message, stage, errorDetails, highLevelError) => {
    expect(getAppAuthCardinalitySafeError(code, message)).toEqual({
      stage,
      errorDetails,
      highLevelError,
    });
  },
);

test('a token expires a second early, or later if the clocks differ', () => {
  jest.useFakeTimers();
  const expires = (inMs: number, skew?: number) =>
    new AccessToken(
      { accountUuid: 'a', accessToken: 't', accessTokenExpirationDate: Date.now() + inMs },
      { audience: 'a', scopes: [] },
      new LogoutMarker(),
      skew === undefined ? undefined : () => skew,
    ).isExpired;
  expect([expires(1000), expires(1001)]).toEqual([true, false]);
  expect([expires(-29_000, 30), expires(-28_500, 30)]).toEqual([true, false]);
  expect([-30, Number.NaN, Number.POSITIVE_INFINITY].map((skew) => expires(0, skew))).toEqual([
    true,
    true,
    true,
  ]);
  jest.useRealTimers();
});

test.each(['pwd', null])(
  'an ID token with the malformed "amr" %j still has its user and nonce',
  (amr) => {
    const claims = { sub: 's', nonce: 'n', sid: 'session', iat: 1, account_created: true, amr };
    const token = `.${bytesToBase64Url(utf8ToBytes(JSON.stringify(claims)))}.`;
    expect(parseIdToken(token)).toEqual({ isAccountCreated: false, sub: 's', nonce: 'n' });
  },
);

test('cookies of one header are set for their own URLs', () => {
  const header =
    'a=1; Expires=Wed, 21 Oct 2026 07:28:00 GMT; Path=/, b=2; Domain=admin.example; Secure';
  expect(extractCookiesAndDomains(header, 'https://fallback.example')).toEqual({
    cookieStrings: [
      'a=1; Expires=Wed, 21 Oct 2026 07:28:00 GMT; Path=/',
      'b=2; Domain=admin.example; Secure',
    ],
    domains: ['https://fallback.example', 'https://admin.example'],
  });
});

test('the login page’s URL contains the app’s options', () => {
  expect(buildUXParameters({})).toBe(
    'hidden_background hide_password_confirmation_field reauthentication',
  );
  expect(buildPromptParameters({ userPresence: true, tfaPrompt: true, loginPrompt: true })).toBe(
    'user_presence tfa login',
  );
  expect(['country=CA', 'x=1', 'country', undefined].map(countryCodeOf)).toEqual([
    'CA',
    null,
    null,
    null,
  ]);
});

const admin = 'https://admin.vendrix.com';
test.each([
  [`${admin}/challenges/abc`, true],
  [`${admin}/challenges`, false],
  ['https://admin.vendrix.com.evil.example/challenges/abc', false],
  [7, false],
  ['no url', false],
])('%s is a challenge: %s', (url, is) => expect(isChallengeUrl(url)).toBe(is));

test('after nested challenges, the innermost one returns to the final page', () => {
  const inner = `${admin}/challenges/2?return_url=${encodeURIComponent(`${admin}/store/a`)}`;
  const challengeUrl = `${admin}/challenges/1?return_url=${encodeURIComponent(inner)}`;
  const hosts = { adminWebHost: 'admin.vendrix.com', identityHost: 'identity.vendrix.com' };
  const { launchUrl, originWhitelist } = buildTrustChallengeWebViewUrls({ ...hosts, challengeUrl });
  const next = new URL(launchUrl).searchParams.get('return_url') ?? '';
  expect(new URL(next).pathname).toBe('/challenges/2');
  expect(new URL(next).searchParams.get('return_url')).toBe(
    `${admin}/noop?trust_challenge_complete=1`,
  );
  expect(originWhitelist).toEqual([admin, 'https://identity.vendrix.com']);
});

test.each([
  [
    'https://harbor.vendrixshops.com/admin/products/7?tab=all',
    `${admin}/store/harbor/products/7?tab=all`,
  ],
  ['https://harbor.vendrixshops.com/admin', `${admin}/store/harbor`],
  [
    'https://harbor.vendrixshops.com/administrator',
    'https://harbor.vendrixshops.com/administrator',
  ],
  ['no url', null],
])('%s becomes %s', (url, converted) => {
  expect(convertToFullToravelAdminUrl(url, 'admin.vendrix.com')).toBe(converted);
});

test('the URLs of login pages are recognized', () => {
  expect(isIdentityWebviewLoginUrl('https://identity.vendrix.com/login?a=1')).toBe(true);
  expect(isIdentityWebviewLoginUrl('http://identity.vendrix.com/login')).toBe(false);
  expect(isIdentityWebviewLoginUrl('https://identity.vendrix.com/login/')).toBe(false);
  const asks = `${admin}/login?tfa_prompt=true&redirect=a&redirect=b&return_url=c`;
  expect(getRedirectPathIfTfaChallenge(asks)).toBe('b');
  expect(getRedirectPathIfTfaChallenge(asks.replace('true', '1'))).toBeNull();
});

test('a login doesn’t fail because the service knows no picture', () => {
  const mismatches = (fields: object) =>
    validateUserInfoResponse({ sub: '1', email: 'mara@harbor.example', ...fields });
  expect(mismatches({ picture: null })).toEqual([]);
  expect(mismatches({ sub: null })).toHaveLength(1);
});
