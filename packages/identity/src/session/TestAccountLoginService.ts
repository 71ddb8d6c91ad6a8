import { type Account, parseIdToken } from '../account';
import { AppAuthError, ConfigurationError } from '../errors';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import { type AccountManagerImpl, issuedTokens } from './AccountManager';
import type { LoginParams } from './LoginManager';
import { buildAdditionalParameters } from './loginParameters';
import { nativeModule } from './nativeModule';
import { createPKCEChallenge, generateRandomBase64UrlBytes } from './pkce';
import type { TestAccountHelper } from './TestAccountHelper';

const NONCE_LENGTH = 16;
const refuse = (reason: string) => new AppAuthError(reason, 'browserLogin');

/** Signs automated runs in without a browser. */
export class TestAccountLoginService {
  constructor(
    private readonly helper: TestAccountHelper,
    private readonly settings: SettingsPersistency,
    private readonly network: IdentityNetworkWrapper,
    private readonly accountManager: AccountManagerImpl,
  ) {}

  async login(given: LoginParams): Promise<Account> {
    const { helper } = this;
    const params = { ...given, emailLoginHint: helper.getTestAccountEmail() };
    if (!helper.isTestAccountLoginEnabled())
      throw new ConfigurationError('Non test-account params passed to test-account login service');
    const { codeVerifier, codeChallenge } = await createPKCEChallenge();
    const state = generateRandomBase64UrlBytes(NONCE_LENGTH);
    const nonce = generateRandomBase64UrlBytes(NONCE_LENGTH);
    const isSharedDevice = await this.settings.isSharedDevice();
    const { config, clientId, signUpEnabled, signUpConfig } = params;
    if (!config.testAccountConfig) throw new Error('Test account config is not set');
    const { redirectUrl } = config.testAccountConfig;
    const { scopes } = config.identityOAuthConfig;

    const url = new URL(params.endpointUrls.loginUrl);
    url.search = new URLSearchParams({
      redirect_uri: redirectUrl,
      client_id: clientId,
      nonce,
      state,
      code_challenge: codeChallenge,
      code_challenge_method: 'S256',
      response_type: 'code',
      scope: scopes.join(' '),
      ...buildAdditionalParameters(isSharedDevice, { ...params, locale: undefined }),
    }).toString();
    const opensInAccountCreation = signUpEnabled && signUpConfig?.openBrowserInAccountCreation;
    const callback = await nativeModule().openLoginAuth(
      url.href,
      redirectUrl,
      helper.getCloudflareBypassHeader(),
      true,
      opensInAccountCreation ? undefined : helper.getPasswordOverride(),
    );
    const answer = parseCallbackUrl(callback);
    if (answer.state !== state) throw refuse('The callback URL is for another login');

    const tokens = await this.network.requestOAuthPostLoginTokens(
      answer.code,
      codeVerifier,
      clientId,
      redirectUrl,
    );
    if (parseIdToken(tokens.id_token).nonce !== nonce)
      throw refuse('The ID token is for another login');
    return this.accountManager.fetchUserInfoAndPersistAccount(issuedTokens(tokens, scopes), {
      identityBearerToken: tokens.access_token,
      isSharedDevice,
      countryCode: helper.getCountryCode(),
      replacesStoredAccounts: params.replacesStoredAccounts,
    });
  }
}

export function parseCallbackUrl(callback: string) {
  const { searchParams } = new URL(callback);
  const code = searchParams.get('code');
  const state = searchParams.get('state');
  if (!code) throw refuse('Authorization code not found in callback URL');
  if (!state) throw refuse('State not found in callback URL');
  return { code, state };
}
