import { NoOpObservabilityClient, type ObservabilityClient } from '@ledgora/observability';
import { oauthClient } from '@ledgora/platform';
import type { Account } from './account';
import type { IdentityConfig } from './config';
import { createParts, type IdentityParts } from './createParts';
import { ConfigurationError } from './errors';
import {
  AnalyticsEventsCoordinator,
  EventCoordinator,
  type IdentityAnalyticEvent,
  type IdentityEvent,
} from './events';
import type { Experiments } from './experiments';
import type { DeviceAuthorizationOutcome } from './network/deviceAuthorizationOutcome';
import type { ResiliencyClockSkewPoller } from './session/ClockSkewPoller';
import type { DeviceLogin } from './session/DeviceAuthorizationGrant';
import { type ImpersonatedData, ImpersonationManager } from './session/ImpersonationManager';
import { type ActingParts, createImpersonatedParts } from './session/impersonation';
import type { LoginManager } from './session/LoginManager';
import type { LoginOptions } from './session/loginParameters';
import type { PINLoginOptions, PINLoginResult } from './session/PINGrant';
import { TestAccountHelper, type TestAccountOptions } from './session/TestAccountHelper';
import type { HandOffOptions } from './session/WebviewAuthenticator';
import type { AccessToken, ExchangeParams } from './tokens';

const className = 'IdentityClient';

/**
 * The package's entry point. It has no logic of its own: each operation waits until the client has
 * started and then calls the responsible part.
 */
export class IdentityClient {
  readonly eventCoordinator = new EventCoordinator<IdentityEvent>();
  readonly analyticEventCoordinator = new AnalyticsEventsCoordinator();
  readonly testAccountHelper = new TestAccountHelper();
  readonly experiments: Experiments;
  readonly resiliencyClockSkewPoller: ResiliencyClockSkewPoller;

  private readonly loginManager: LoginManager;
  private impersonationManager: ImpersonationManager;
  private impersonatedParts?: ActingParts;
  /** The client's parts, as soon as it has started. */
  private readonly initializeOperation: Promise<IdentityParts>;

  constructor(
    readonly config: IdentityConfig,
    readonly observabilityClient: ObservabilityClient = NoOpObservabilityClient.Instance(),
  ) {
    const parts = createParts(
      config,
      observabilityClient,
      this.eventCoordinator,
      this.analyticEventCoordinator,
      this.testAccountHelper,
    );
    this.experiments = parts.experiments;
    this.resiliencyClockSkewPoller = parts.resiliencyClockSkewPoller;
    this.loginManager = parts.loginManager;
    this.impersonationManager = this.createImpersonationManager(parts);
    this.initializeOperation = this.initialize(parts)
      .catch((error) =>
        observabilityClient.logger.error({
          tags: [className, 'initialize'],
          message: 'Initializing IdentityClient',
          error,
        }),
      )
      .then(() => parts);
  }

  /** The parts that handle the current account: those for impersonation, or the usual ones. */
  private async acting(): Promise<ActingParts> {
    const parts = await this.initializeOperation;
    return this.impersonatedParts ?? parts;
  }

  private async initialize(parts: IdentityParts) {
    const { logger } = this.observabilityClient;
    logger.debug({ tags: [className, 'initialize'], message: 'Initializing IdentityClient' });
    if (await this.impersonationManager.getImpersonatedData())
      this.impersonatedParts = createImpersonatedParts(this.impersonationManager);
    await parts.dataMigration.begin();
    const clientId = await parts.clientId.initialize();

    // Prepares the browser when the user will probably sign in soon.
    const { accountsPersistency } = this.impersonatedParts ?? parts;
    const isLikelyToLogIn =
      !!this.config.accountBiometricAuthenticationOptions ||
      (await accountsPersistency.getCachedStoredAccounts()).length === 0;
    if (parts.oAuthEndpointUrls.warmAndPrefetchChrome && isLikelyToLogIn)
      oauthClient
        .prefetchConfiguration({
          ...parts.oAuthEndpointUrls,
          ...this.config.identityOAuthConfig,
          clientId,
        })
        .catch((error) =>
          logger.warn({
            tags: [className, 'prefetchConfiguration'],
            message: 'Failed to prefetch configuration',
            error,
          }),
        );
    parts.revokeLogoutTokenLater
      ?.requestBackendToRevokeTokensWhichFailedToRevokeOnLogout()
      .catch((error) =>
        logger.warn({
          tags: [className, 'revokeLogoutTokenLater'],
          message: 'Failed to revoke logout tokens from previous session',
          error,
        }),
      );
    parts.resiliencyClockSkewPoller.startPolling();
  }

  async login(options: LoginOptions): Promise<Account> {
    if (options.signUpEnabled && !options.signUpConfig)
      throw new ConfigurationError('SignUpConfig is required when signup is enabled');
    const { clientId, oAuthEndpointUrls } = await this.initializeOperation;
    return this.loginManager.login({
      ...options,
      clientId: clientId.getClientId(),
      config: this.config,
      endpointUrls: oAuthEndpointUrls,
    });
  }

  /** Signs in on a device that can't show the login page: the user confirms a code on another device. */
  async loginWithDevice(): Promise<DeviceLogin> {
    const { deviceAuthorizationGrant, clientId } = await this.initializeOperation;
    const { scopes } = this.config.identityOAuthConfig;
    return deviceAuthorizationGrant.login(clientId.getClientId(), scopes);
  }

  /** Signs another device in to this account. */
  async approveDeviceAuthorization(
    account: Account,
    userCode: string,
  ): Promise<DeviceAuthorizationOutcome> {
    const token = await this.requestAccessToIdentity(account);
    const { network } = await this.initializeOperation;
    return network.verifyDeviceAuthorization(token, userCode);
  }

  /** Signs a staff member in by their PIN, on a device that is signed in to `rootAccount`. */
  async pinLogin(options: PINLoginOptions): Promise<PINLoginResult> {
    const { pinGrant, clientId } = await this.initializeOperation;
    const { scopes } = this.config.identityOAuthConfig;
    return pinGrant.login({ ...options, clientId: clientId.getClientId(), scopes });
  }
  async getLoggedInPINAccounts(rootAccount: Account): Promise<Account[]> {
    const { pinAccountsPersistency } = await this.initializeOperation;
    return Object.values(await pinAccountsPersistency.getStoredAccounts(rootAccount.userInfo.sub));
  }

  getProofOfPossessionKey = async (deviceId: string, accessGroup: string) =>
    (await this.initializeOperation).dPoPManager.fetchOrCreateDPoPKey(deviceId, accessGroup);
  async sendProofOfPossessionKey(account: Account, deviceId: string, accessGroup: string) {
    const { dPoPManager } = await this.initializeOperation;
    return dPoPManager.sendProofOfPossessionKey(account, deviceId, accessGroup);
  }
  async rotateProofOfPossessionKey(account: Account, deviceId: string, accessGroup: string) {
    const { dPoPManager } = await this.initializeOperation;
    return dPoPManager.sendProofOfPossessionKey(account, deviceId, accessGroup, true);
  }
  deleteProofOfPossessionKey = async (deviceId: string) =>
    (await this.initializeOperation).dPoPManager.deleteDPoPKey(deviceId);
  async getProofOfPossessionHeader(
    deviceId: string,
    accessGroup: string,
    method: string,
    url: string,
  ) {
    const { dPoPManager } = await this.initializeOperation;
    return dPoPManager.generateDPoPHeader(deviceId, accessGroup, method, url);
  }

  /** Signs in with the token of an older point of sale. */
  async exchangePOSXAuthTokenForIdentitySession(
    destination: string,
    audience: string,
    scopes: string[],
    legacyToken: string,
    deviceUUID: string,
  ): Promise<Account> {
    const { posXAuthMigrationLogin, settingsPersistency } = await this.initializeOperation;
    return posXAuthMigrationLogin.exchangePOSXAuthTokenForIdentitySession(
      destination,
      audience,
      scopes,
      legacyToken,
      deviceUUID,
      await settingsPersistency.isSharedDevice(),
    );
  }

  /** The accounts that the user had on their previous phone. */
  getBlockStoreAndroidStoredAccountUUIDs = async () =>
    (await this.initializeOperation).blockStoreRestorer.getStoredAccountUUIDs();
  restoreAccountFromBlockStoreAndroid = async (uuid: string) =>
    (await this.initializeOperation).blockStoreRestorer.restoreAccount(uuid);
  restoreAllAccountsFromBlockStoreAndroid = async (presentUuids: ReadonlySet<string>) =>
    (await this.initializeOperation).blockStoreRestorer.restoreAllAccounts(presentUuids);

  /** Turns the login of automated test runs on or off. */
  setUseTestAccount(isEnabled: boolean, options?: TestAccountOptions) {
    if (isEnabled && !options)
      throw new Error('Test account options are required when enabling test-account mode.');
    this.testAccountHelper.setUseTestAccount(isEnabled, options);
  }
  getCloudflareBypassHeader = () => this.testAccountHelper.getCloudflareBypassHeader();

  isLoginInProgress = () => this.loginManager.isLoginInProgress;
  /** Cancels the login in progress, so that another one can start. */
  leaveLogin = () => this.loginManager.leaveLogin();

  getLoggedInAccounts = async (): Promise<Account[]> =>
    (await this.acting()).accountsPersistency.getCachedStoredAccounts();

  getUserInfo = async (account: Account) =>
    (await this.acting()).userInfoManager.getUserInfo(account);

  /** `beforeLogout` runs while the tokens are still valid, for requests such as deregistering the phone. */
  async logout(
    account: Account,
    sendIdTokenHint?: boolean,
    beforeLogout?: () => Promise<void>,
  ): Promise<void> {
    const { logoutManager } = await this.acting();
    this.eventCoordinator.emitEvent({ type: 'logout', account });
    await logoutManager.logout(account, sendIdTokenHint, beforeLogout);
    if (this.impersonatedParts) await this.clearAllData();
    this.eventCoordinator.emitEvent({ type: 'logout_completed', account });
  }

  async clearAllData(): Promise<void> {
    const { accountsPersistency, pinAccountsPersistency, revokeLogoutTokenLater } =
      await this.initializeOperation;
    if (this.impersonatedParts) {
      await this.impersonationManager.clearImpersonationData();
      this.impersonatedParts = undefined;
    }
    await this.clearAllWebviewCookies().catch((error) =>
      this.observabilityClient.logger.warn({
        tags: [className, 'clearAllData'],
        message: 'Failed to clear web-view cookies',
        error,
      }),
    );
    await accountsPersistency.removeAll();
    await pinAccountsPersistency.reset();
    await revokeLogoutTokenLater?.clearPersistedData();
  }

  async deleteAccountRequestAfterUserPresenceReLogin(account: Account): Promise<void> {
    const { accountDeletionManager } = await this.initializeOperation;
    return accountDeletionManager.deleteAccountRequestAfterUserPresenceReLogin(account);
  }

  setSharedDevice = async (isShared: boolean) =>
    (await this.initializeOperation).settingsPersistency.saveSharedDevice(isShared);
  isSharedDevice = async () =>
    (await this.initializeOperation).settingsPersistency.isSharedDevice();
  setIsLoginScreenVisible = async (isVisible: boolean) =>
    (await this.initializeOperation).settingsPersistency.setIsLoginScreenVisible(isVisible);
  isLoginScreenVisible = async () =>
    (await this.initializeOperation).settingsPersistency.getIsLoginScreenVisible();

  getAccountBiometricAuthenticationState = async () =>
    (await this.acting()).accountsPersistency.getCurrentBiometricAuthenticationState();
  enableAccountBiometricAuthentication = async () =>
    (await this.acting()).accountsPersistency.enableBiometricStorage();
  disableAccountBiometricAuthentication = async () =>
    (await this.acting()).accountsPersistency.disableBiometricStorage();
  resetAccountBiometricAuthentication = async () =>
    (await this.acting()).accountsPersistency.resetBiometricStorage();

  requestAccess = async (account: Account, params: ExchangeParams, forceRefresh = false) =>
    (await this.acting()).tokenManager.requestAccess(account, params, forceRefresh);
  requestAccessAndUpdateToken = async (token: AccessToken) =>
    (await this.acting()).tokenManager.requestAccessAndUpdateToken(token);
  async requestAccessToIdentity(account: Account, forceRefresh = false) {
    const { tokenManager } = await this.acting();
    return tokenManager.requestAccessToIdentityAndSchedulePrefetch(account, forceRefresh);
  }
  async lostAccessToDestinationAndThrow(
    isMfaRequired: boolean,
    token: AccessToken,
    reason?: string,
  ): Promise<void> {
    const { tokenManager } = await this.acting();
    return tokenManager.lostAccessToDestinationAndThrow(isMfaRequired, token, reason);
  }
  restoreAccessFromDiskDEPRECATED = async (account: Account, params: ExchangeParams) =>
    (await this.acting()).tokenManager.restoreAccessFromDiskDEPRECATED(account, params);
  requestAudienceId = async (applicationName: string) =>
    (await this.initializeOperation).network.requestAudienceId(applicationName);

  async authenticateWebviews(
    account: Account,
    audience: string,
    scope: string,
    endpoint: string,
    finalUrl: string,
    options?: HandOffOptions,
  ): Promise<void> {
    const { webviewAuthenticator } = await this.initializeOperation;
    if (this.isImpersonating()) return;
    return webviewAuthenticator.authenticateWebviews(
      account,
      audience,
      scope,
      endpoint,
      finalUrl,
      options,
    );
  }
  async authenticateWebviewsForBankingWithToken(
    token: AccessToken,
    endpoint: string,
    finalUrl: string,
  ) {
    const { webviewAuthenticator } = await this.initializeOperation;
    return webviewAuthenticator.authenticateWebviewsWithToken(token, endpoint, finalUrl);
  }
  clearWebviewCookies = async (domain: string) =>
    (await this.initializeOperation).webviewAuthenticator.clearCookies(domain);
  clearAllWebviewCookies = async () =>
    (await this.initializeOperation).webviewAuthenticator.clearAllCookies();
  /**
   * Clears the cookies of users who have logged out. Call it before a web view loads a page, and
   * don't load the page if it fails.
   */
  clearLeftWebviewCookies = async () =>
    (await this.initializeOperation).webviewAuthenticator.clearLeftCookies();

  isImpersonating = () => this.impersonatedParts !== undefined;

  async impersonationData(): Promise<ImpersonatedData | null> {
    await this.initializeOperation;
    return this.impersonationManager.getImpersonatedData();
  }
  /** Acts for a shop with an admin token, until the logout. */
  impersonateXauth = (xauthToken: string, shopDomain: string) =>
    this.impersonate((manager) => manager.impersonateXauth(xauthToken, shopDomain));
  impersonateMalToken = (url: string) =>
    this.impersonate((manager) => manager.impersonateMalToken(url));

  private async impersonate(begin: (manager: ImpersonationManager) => Promise<void>) {
    if (this.config.impersonationSupported !== true)
      throw new Error('Impersonation is disabled in the IdentityConfig');
    await this.clearAllData();
    const manager = this.createImpersonationManager(await this.initializeOperation);
    this.impersonationManager = manager;
    this.impersonatedParts = createImpersonatedParts(manager);
    try {
      await begin(manager);
    } catch (error) {
      await this.clearAllData();
      throw error;
    }
  }

  private createImpersonationManager = ({ persistentStorage }: IdentityParts) =>
    new ImpersonationManager(this.config, persistentStorage, this.observabilityClient);

  getTokenPrefix = () => this.analyticEventCoordinator.getTokenPrefix();
  addIdentityEventListener = (listener: (event: IdentityEvent) => void) =>
    this.eventCoordinator.addEventListener(listener);
  addIdentityAnalyticEventListener = (listener: (event: IdentityAnalyticEvent) => void) =>
    this.analyticEventCoordinator.addEventListener(listener);
  emitExternalAnalyticsEvent = (event: IdentityAnalyticEvent) =>
    this.analyticEventCoordinator.emitEvent(event);

  /** The stored settings, for developers. Personal data is masked. */
  async debugGetStoredDataString(): Promise<string> {
    const { settingsPersistency, persistentStorage } = await this.initializeOperation;
    const rule = '='.repeat(54);
    const gap = ' '.repeat(6);
    const hidden = ['AccountData', 'PINAccountData', 'ImpersonatedData', 'RevokeLogoutTokenLater']
      .map((label) => `${label}:\nREDACTED\n\n${gap}\n${rule}\n`)
      .join('');
    const settings = await Promise.all(
      settingsPersistency
        .getKeysForMigration()
        .map(async (key) => `\n - ${key}: ${await persistentStorage.getItem(key)}`),
    );
    return `\n${rule}\nDEBUG STORED VALUE:\n${gap}\n${rule}\n${hidden}Settings:${settings.join('')}`;
  }

  async debugLogStoredData() {
    this.observabilityClient.logger.debug({
      tags: [className, 'debugLogStoredData'],
      message: await this.debugGetStoredDataString(),
    });
  }
}
