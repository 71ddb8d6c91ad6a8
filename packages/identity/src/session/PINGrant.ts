import { type Account, parseIdToken } from '../account';
import { PINAuthError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import type { IdentityAccessToken } from '../tokens';
import type { AccountManagerImpl } from './AccountManager';
import type { DPoPManager } from './DPoPManager';
import { createPKCEChallenge, generateRandomBase64UrlBytes } from './pkce';
import type { OAuthTokenManager } from './TokenManager';

const serviceErrors = ['configuration_error', 'bad_request', 'server_error'] as const;

export interface PINLoginOptions {
  /** The name of the device's key. */
  deviceId: string;
  /** The access group of that key in the keychain. */
  keychainSharingAccessGroup: string;
  /** The account that is signed in on the device. */
  rootAccount: Account;
  email: string;
  pin: string;
}

export type PINLoginResult =
  | { type: 'authorized'; pinAccount: Account }
  | { type: (typeof serviceErrors)[number] | 'unknown_failure'; error: unknown };

/** Signs staff members in by a PIN, on a device with another signed-in account. */
export class PINGrant {
  constructor(
    private readonly settings: SettingsPersistency,
    private readonly accountManager: AccountManagerImpl,
    private readonly dPoPManager: DPoPManager,
    private readonly network: IdentityNetworkWrapper,
    private readonly tokenManager: OAuthTokenManager,
  ) {}

  async login(
    options: PINLoginOptions & { clientId: string; scopes: string[] },
  ): Promise<PINLoginResult> {
    const { deviceId, keychainSharingAccessGroup, rootAccount } = options;
    const isSharedDevice = await this.settings.isSharedDevice();
    const rootToken =
      await this.tokenManager.requestAccessToIdentityAndSchedulePrefetch(rootAccount);
    const prove = this.dPoPManager.getDPoPHeaderGenerator(deviceId, keychainSharingAccessGroup);
    const ask = <Answer>(request: (token: IdentityAccessToken) => Promise<Answer>) =>
      request(rootToken).catch(async (error) => {
        if (!(error instanceof PINAuthError && error.isAuthError)) throw error;
        return request(
          await this.tokenManager.requestAccessToIdentityAndSchedulePrefetch(rootAccount, true),
        );
      });

    try {
      const { codeVerifier, codeChallenge, codeChallengeMethod } = await createPKCEChallenge();
      // 24 bytes are 32 characters.
      const [state, nonce] = [generateRandomBase64UrlBytes(24), generateRandomBase64UrlBytes(24)];
      const { clientId, email, pin, scopes } = options;
      const login = { clientId, email, pin, state, nonce, codeChallenge, codeChallengeMethod };
      const url = await ask((token) =>
        this.network.requestPINAuthorizationUrl(token, login, prove),
      );
      const code = await ask((token) =>
        this.network.requestPINAuthorizationCode(token, url, state),
      );
      const tokens = await this.network.issueAccessTokenForPINCode(code, clientId, codeVerifier);
      if (parseIdToken(tokens.idToken).nonce !== nonce)
        throw new PINAuthError(
          500,
          false,
          { error: 'server_error', error_description: 'The ID token is for another login' },
          tokens.requestId,
          'tokenExchange',
        );
      const pinAccountParentSub = rootAccount.userInfo.sub;
      const pinAccount = await this.accountManager.fetchUserInfoAndPersistAccount(
        {
          ...tokens,
          accessTokenExpirationDate: new Date(Date.now() + tokens.expiresIn * 1000),
          scopes,
        },
        {
          identityBearerToken: tokens.accessToken,
          isSharedDevice,
          pinAccountParentSub,
          sessionsAtStart: [rootAccount.session],
        },
      );
      return { type: 'authorized', pinAccount };
    } catch (error) {
      return { type: failureTypeOf(error), error };
    }
  }
}

function failureTypeOf(error: unknown) {
  if (!(error instanceof PINAuthError)) return 'unknown_failure';
  if (error.statusCode >= 400 && error.statusCode <= 499) return 'bad_request';
  return serviceErrors.find((type) => type === error.errorResponse.error) ?? 'unknown_failure';
}
