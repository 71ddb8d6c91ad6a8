import { NativeModules, type TurboModule, TurboModuleRegistry } from 'react-native';
import { answerWithin } from '../answerWithin';
import { http } from '../http/http';
import type { BackgroundModule, VendrixIdentityModule } from './identityModule';

interface Networking extends TurboModule {
  clearCookies(done: () => void): void;
}

const CLEARED_WITHIN_MS = 3000;

/**
 * Empties the store of cookies that web views and requests share on Android. Where the system finds no
 * web view to use, React Native never answers, and the cookies are still there once it finds one again.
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

/** React Native has nothing for it, and no screen of the app asks for it. */
const missing = async (what: string) => {
  throw new Error(`This phone has no ${what}`);
};

export const identityModule: VendrixIdentityModule = {
  // The login request has left its cookies in that store already; the redirects add theirs.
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
  // One domain's cookies alone can't be cleared. The other sites sign in again by themselves.
  clearDomainWebviewCookies: clearCookies,
  clearAllWebviewCookies: clearCookies,
  generateProofOfPossessionKeys: () => missing('keys for proofs of possession'),
  deleteProofOfPossessionKeys: () => missing('keys for proofs of possession'),
  signWithProofOfPossessionKey: () => missing('keys for proofs of possession'),
  openLoginAuth: () => missing('a login without a person'),
  // No library reaches the store that moves to the next phone: there, people sign in anew.
  getBlockStoreAccountUUIDsAndroid: async () => [],
  getBlockStoreTokensForIdAndroid: async () => null,
  saveBlockStoreTokensAndroid: async () => {},
  removeBlockStoreAccountAndroid: async () => {},
  // Android has no second safe for phones whose first one fails: there, people sign in each time.
  fallbackStorageGetStringAndroid: async () => null,
  fallbackStorageSetStringAndroid: async () => {},
  fallbackStorageRemoveStringAndroid: async () => {},
};

export const backgroundModule: BackgroundModule = {
  setAuthenticating: (isAuthenticating) =>
    NativeModules.BackgroundModule?.setAuthenticating(isAuthenticating),
};
