import { NativeModules, type TurboModule, TurboModuleRegistry } from 'react-native';
import { answerWithin } from '../answerWithin';
import { http } from '../http/http';
import type { BackgroundModule, VendrixIdentityModule } from './identityModule';

interface Networking extends TurboModule {
  clearCookies(done: () => void): void;
}

const CLEARED_WITHIN_MS = 3000;

/**
 * Clears the cookies, which web views and requests share on Android. While the phone has no working
 * web view, React Native never answers, and the cookies are still there once it has one again.
 */
async function clearCookies() {
  const isCleared = await answerWithin(
    CLEARED_WITHIN_MS,
    new Promise<true>((done) =>
      TurboModuleRegistry.getEnforcing<Networking>('Networking').clearCookies(() => done(true)),
    ),
  );
  if (!isCleared) throw new Error('The phone did not say that the cookies have gone');
}

/** React Native doesn't offer it, and no screen of the app needs it. */
const missing = async (what: string) => {
  throw new Error(`This phone has no ${what}`);
};

export const identityModule: VendrixIdentityModule = {
  // The login request has already stored its cookies; the redirects add theirs.
  async followIdentityWebviewRedirects(
    userAgent,
    _endpoint,
    loginUrl,
    _cookies,
    _domains,
    headers,
    signal,
  ) {
    const answer = await http.fetch(loginUrl, {
      credentials: 'include',
      headers: { ...headers, 'user-agent': userAgent },
      signal,
    });
    if (!answer.ok) throw new Error(`The page answered with status ${answer.status}`);
  },
  // Cookies can't be cleared for a single domain. The user's other sites sign in again by
  // themselves.
  clearDomainWebviewCookies: clearCookies,
  clearAllWebviewCookies: clearCookies,
  generateProofOfPossessionKeys: () => missing('keys for proofs of possession'),
  deleteProofOfPossessionKeys: () => missing('keys for proofs of possession'),
  signWithProofOfPossessionKey: () => missing('keys for proofs of possession'),
  openLoginAuth: () => missing('a login without a person'),
  // No library offers the store that moves to the user's next phone, so users sign in again there.
  getBlockStoreAccountUUIDsAndroid: async () => [],
  getBlockStoreTokensForIdAndroid: async () => null,
  saveBlockStoreTokensAndroid: async () => {},
  removeBlockStoreAccountAndroid: async () => {},
  // Android has no second secure store. Where the first one fails, users sign in at every start.
  fallbackStorageGetStringAndroid: async () => null,
  fallbackStorageSetStringAndroid: async () => {},
  fallbackStorageRemoveStringAndroid: async () => {},
};

export const backgroundModule: BackgroundModule = {
  setAuthenticating: (isAuthenticating) =>
    NativeModules.BackgroundModule?.setAuthenticating(isAuthenticating),
};
