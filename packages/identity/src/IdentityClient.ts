import { NoOpObservabilityClient, type ObservabilityClient } from '@ledgora/observability';
import { oauthClient } from '@ledgora/platform';
import { type Account, StorageType } from './account';
import type { IdentityConfig } from './config';
import { createEndpointUrls, type EndpointUrls } from './endpoints';
import { ConfigurationError, getObserveAnalyticsError } from './errors';
import {
  AnalyticsEventsCoordinator,
  EventCoordinator,
  type IdentityAnalyticEvent,
  type IdentityEvent,
} from './events';
import { Experiments } from './experiments';
import type { DeviceAuthorizationOutcome } from './network/deviceAuthorizationOutcome';
import { IdentityNetworkWrapper } from './network/IdentityNetworkWrapper';
import { NetworkUtil } from './network/NetworkUtil';
import { AccountManagerImpl } from './session/AccountManager';
import { BlockStoreAndroidAccountRestorer } from './session/BlockStoreAndroidAccountRestorer';
import { ClientIdOptimizations } from './session/ClientIdOptimizations';
import { ResiliencyClockSkewPoller } from './session/ClockSkewPoller';
import { DeviceAuthorizationGrant, type DeviceLogin } from './session/DeviceAuthorizationGrant';
import { DPoPManager } from './session/DPoPManager';
import { type ImpersonatedData, ImpersonationManager } from './session/ImpersonationManager';
import { IdempotencyTokenGenerator } from './session/idempotencyToken';
import { type ActingParts, createImpersonatedParts } from './session/impersonation';
import { KickoutEventDebouncer } from './session/KickoutEventDebouncer';
import { LoginManager } from './session/LoginManager';
import { AccountDeletionManagerImpl, LogoutManagerImpl } from './session/LogoutManager';
import type { LoginOptions } from './session/loginParameters';
import { PINGrant, type PINLoginOptions, type PINLoginResult } from './session/PINGrant';
import { POSXAuthMigrationLogin } from './session/POSXAuthMigrationLogin';
import { PrefetchIdentityAccessTokenService } from './session/PrefetchService';
import { RevokeLogoutTokenLater } from './session/RevokeLogoutTokenLater';
import { Sessions } from './session/Session';
import { TestAccountHelper, type TestAccountOptions } from './session/TestAccountHelper';
import { TestAccountLoginService } from './session/TestAccountLoginService';
import { OAuthTokenManager } from './session/TokenManager';
import { TokenRevoker } from './session/TokenRevoker';
import { UserInfoManagerImpl } from './session/UserInfoManager';
import { type HandOffOptions, WebviewAuthenticator } from './session/WebviewAuthenticator';
import { WebviewCookies } from './session/WebviewCookies';
import {
  AccountsPersistencyImpl,
  BiometricAuthenticationAccountsPersistencyImpl,
  BiometricStorage,
  DataMigration,
  InMemoryStorage,
  KeychainPadding,
  PendingRefreshPersistency,
  PersistentStorage,
  PINAccountsPersistency,
  RandomSecretPersistency,
  SettingsPersistency,
} from './storage';
import { BlockStoreService } from './storage/BlockStoreService';
import { type AccessToken, type ExchangeParams, earlierLogin } from './tokens';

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

  private readonly persistentStorage: PersistentStorage;
  private readonly accountsPersistency: AccountsPersistencyImpl;
  private readonly pinAccountsPersistency: PINAccountsPersistency;
  private readonly settingsPersistency: SettingsPersistency;
  private readonly dataMigration: DataMigration;
  private readonly oAuthEndpointUrls: EndpointUrls;
  private readonly network: IdentityNetworkWrapper;
  private readonly loginManager: LoginManager;
  private readonly dPoPManager: DPoPManager;
  private readonly pinGrant: PINGrant;
  private readonly deviceAuthorizationGrant: DeviceAuthorizationGrant;
  private readonly clientId: ClientIdOptimizations;
  private readonly tokenManager: OAuthTokenManager;
  private readonly blockStoreRestorer: BlockStoreAndroidAccountRestorer;
  private readonly posXAuthMigrationLogin: POSXAuthMigrationLogin;
  private readonly webviewAuthenticator: WebviewAuthenticator;
  private readonly userInfoManager: UserInfoManagerImpl;
  private impersonationManager: ImpersonationManager;
  private impersonatedParts?: ActingParts;
  private readonly revokeLogoutTokenLater?: RevokeLogoutTokenLater;
  private readonly logoutManager: LogoutManagerImpl;
  private readonly accountDeletionManager: AccountDeletionManagerImpl;
  private readonly initializeOperation: Promise<void>;

  constructor(
    readonly config: IdentityConfig,
    readonly observabilityClient: ObservabilityClient = NoOpObservabilityClient.Instance(),
  ) {
    const { eventCoordinator: events, analyticEventCoordinator: analytics } = this;
    const sessions = new Sessions();
    const padding = new KeychainPadding();
    const storage = new PersistentStorage(
      padding,
      analytics,
      config.sharedPrefsFallbackEnabled ?? false,
      config.enableDeviceMigrationIos ?? false,
    );
    this.persistentStorage = storage;
    this.experiments = new Experiments(storage);
    analytics.setExperiments(this.experiments);
    const clockSkewSecondsProvider = () =>
      this.resiliencyClockSkewPoller?.getEffectiveClockSkewSeconds() ?? 0;

    const isInMemory = config.storageType === StorageType.InMemory;
    const accountStore = isInMemory ? new InMemoryStorage() : storage;
    this.dataMigration = new DataMigration(
      accountStore,
      analytics,
      config.enableDeviceMigrationIos ?? false,
    );
    const biometricOptions = () => config.accountBiometricAuthenticationOptions;
    this.accountsPersistency = new AccountsPersistencyImpl(
      accountStore,
      analytics,
      new BiometricAuthenticationAccountsPersistencyImpl(
        new BiometricStorage(biometricOptions, padding),
        storage,
        biometricOptions,
        !isInMemory,
      ),
      clockSkewSecondsProvider,
      sessions,
    );
    this.pinAccountsPersistency = new PINAccountsPersistency(storage, clockSkewSecondsProvider);
    this.settingsPersistency = new SettingsPersistency(storage);
    const randomSecret = new RandomSecretPersistency(storage);

    this.oAuthEndpointUrls = createEndpointUrls(config.identityUrl, config.chromeCustomTabAndroid);
    const networkUtil = new NetworkUtil(
      config.runOnDebugServer ?? false,
      observabilityClient,
      (token) => this.tokenManager.requestAccessAndUpdateToken(token),
      config.userAgent,
      config.retryBackoffConfig,
    );
    this.network = new IdentityNetworkWrapper(
      this.oAuthEndpointUrls,
      config,
      this.experiments,
      networkUtil,
      analytics,
    );
    const blockStore = new BlockStoreService(
      config.blockStoreEnabledAndroid === true,
      this.experiments,
    );
    const accountManager = new AccountManagerImpl(
      this.network,
      sessions,
      this.accountsPersistency,
      this.pinAccountsPersistency,
      events,
      analytics,
      clockSkewSecondsProvider,
      blockStore,
      // `revoker` is created below, since it needs the token manager, which needs this object.
      (token, options) => revoker.revoke(token, options),
    );
    this.loginManager = new LoginManager(
      this.settingsPersistency,
      accountManager,
      analytics,
      observabilityClient,
      sessions,
      this.testAccountHelper,
      new TestAccountLoginService(
        this.testAccountHelper,
        this.settingsPersistency,
        this.network,
        accountManager,
      ),
    );
    this.deviceAuthorizationGrant = new DeviceAuthorizationGrant(
      this.settingsPersistency,
      this.network,
      accountManager,
      analytics,
    );
    const idempotencyTokenGenerator = new IdempotencyTokenGenerator(
      randomSecret,
      new PendingRefreshPersistency(storage),
    );
    this.clientId = new ClientIdOptimizations(
      config,
      this.settingsPersistency,
      this.network,
      this.accountsPersistency,
    );
    this.resiliencyClockSkewPoller = new ResiliencyClockSkewPoller(
      config,
      this.experiments,
      networkUtil,
      observabilityClient,
      storage,
      analytics,
    );
    this.tokenManager = new OAuthTokenManager({
      config,
      experiments: this.experiments,
      network: this.network,
      events,
      analytics,
      accounts: this.accountsPersistency,
      pinAccounts: this.pinAccountsPersistency,
      accountManager,
      blockStore,
      idempotencyTokenGenerator,
      kickoutDebouncer: new KickoutEventDebouncer(
        events,
        analytics,
        observabilityClient,
        config.kickoutDebounceTimeMs,
      ),
      clientId: this.clientId,
      prefetchService: new PrefetchIdentityAccessTokenService((account) => {
        this.tokenManager
          .requestAccessToIdentityAndSchedulePrefetch(account, true)
          .catch((error) =>
            console.log(
              `Prefetching identity token failed ${(error as Error).name} ${getObserveAnalyticsError(error)}`,
            ),
          );
      }),
      clockSkewPoller: this.resiliencyClockSkewPoller,
      clockSkewSecondsProvider,
      endEarlierLogins({ userInfo }, refreshTokens) {
        for (const token of refreshTokens)
          revoker.revoke(earlierLogin(userInfo.sub, token)).catch(() => {});
      },
    });
    this.blockStoreRestorer = new BlockStoreAndroidAccountRestorer(
      blockStore,
      this.network,
      accountManager,
      this.settingsPersistency,
      this.clientId,
      config,
      analytics,
      idempotencyTokenGenerator,
    );
    this.posXAuthMigrationLogin = new POSXAuthMigrationLogin(
      config,
      accountManager,
      this.network,
      this.settingsPersistency,
    );
    this.webviewAuthenticator = new WebviewAuthenticator(
      this.tokenManager,
      this.network,
      config.identityUrl,
      config.userAgent ?? '',
      analytics,
      this.testAccountHelper,
      new WebviewCookies(storage),
    );
    this.dPoPManager = new DPoPManager(this.tokenManager, this.network);
    this.pinGrant = new PINGrant(
      this.settingsPersistency,
      accountManager,
      this.dPoPManager,
      this.network,
      this.tokenManager,
    );
    this.userInfoManager = new UserInfoManagerImpl(
      this.network,
      accountManager,
      this.tokenManager,
      this.accountsPersistency,
      this.pinAccountsPersistency,
    );
    const revoker = new TokenRevoker(
      this.network,
      this.tokenManager,
      this.clientId,
      idempotencyTokenGenerator,
    );
    if (!isInMemory)
      this.revokeLogoutTokenLater = new RevokeLogoutTokenLater(
        storage,
        revoker,
        randomSecret,
        observabilityClient,
        clockSkewSecondsProvider,
      );
    this.logoutManager = new LogoutManagerImpl(
      accountManager,
      this.accountsPersistency,
      revoker,
      this.revokeLogoutTokenLater,
      analytics,
      observabilityClient,
    );
    this.accountDeletionManager = new AccountDeletionManagerImpl(this.network);
    this.impersonationManager = this.createImpersonationManager();
    this.initializeOperation = this.initialize().catch((error) =>
      observabilityClient.logger.error({
        tags: [className, 'initialize'],
        message: 'Initializing IdentityClient',
        error,
      }),
    );
  }

  /** The parts that handle the current account: those for impersonation, or the usual ones. */
  private get acting(): ActingParts {
    const { tokenManager, userInfoManager, logoutManager, accountsPersistency } = this;
    return (
      this.impersonatedParts ?? {
        tokenManager,
        userInfoManager,
        logoutManager,
        accountsPersistency,
      }
    );
  }

  private async initialize() {
    const { logger } = this.observabilityClient;
    logger.debug({ tags: [className, 'initialize'], message: 'Initializing IdentityClient' });
    if (await this.impersonationManager.getImpersonatedData())
      this.impersonatedParts = createImpersonatedParts(this.impersonationManager);
    await this.dataMigration.begin();
    const clientId = await this.clientId.initialize();

    // Prepares the browser when the user will probably sign in soon.
    const isLikelyToLogIn =
      !!this.config.accountBiometricAuthenticationOptions ||
      (await this.acting.accountsPersistency.getCachedStoredAccounts()).length === 0;
    if (this.oAuthEndpointUrls.warmAndPrefetchChrome && isLikelyToLogIn)
      oauthClient
        .prefetchConfiguration({
          ...this.oAuthEndpointUrls,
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
    this.revokeLogoutTokenLater
      ?.requestBackendToRevokeTokensWhichFailedToRevokeOnLogout()
      .catch((error) =>
        logger.warn({
          tags: [className, 'revokeLogoutTokenLater'],
          message: 'Failed to revoke logout tokens from previous session',
          error,
        }),
      );
    this.resiliencyClockSkewPoller.startPolling();
  }

  async login(options: LoginOptions): Promise<Account> {
    if (options.signUpEnabled && !options.signUpConfig)
      throw new ConfigurationError('SignUpConfig is required when signup is enabled');
    await this.initializeOperation;
    return this.loginManager.login({
      ...options,
      clientId: this.clientId.getClientId(),
      config: this.config,
      endpointUrls: this.oAuthEndpointUrls,
    });
  }

  /** Signs in on a device that can't show the login page: the user confirms a code on another device. */
  async loginWithDevice(): Promise<DeviceLogin> {
    await this.initializeOperation;
    return this.deviceAuthorizationGrant.login(
      this.clientId.getClientId(),
      this.config.identityOAuthConfig.scopes,
    );
  }

  /** Signs another device in to this account. */
  async approveDeviceAuthorization(
    account: Account,
    userCode: string,
  ): Promise<DeviceAuthorizationOutcome> {
    await this.initializeOperation;
    const token = await this.acting.tokenManager.requestAccessToIdentityAndSchedulePrefetch(
      account,
      false,
    );
    return this.network.verifyDeviceAuthorization(token, userCode);
  }

  /** Signs a staff member in by their PIN, on a device that is signed in to `rootAccount`. */
  async pinLogin(options: PINLoginOptions): Promise<PINLoginResult> {
    await this.initializeOperation;
    const { scopes } = this.config.identityOAuthConfig;
    return this.pinGrant.login({ ...options, clientId: this.clientId.getClientId(), scopes });
  }
  async getLoggedInPINAccounts(rootAccount: Account): Promise<Account[]> {
    await this.initializeOperation;
    const { sub } = rootAccount.userInfo;
    return Object.values(await this.pinAccountsPersistency.getStoredAccounts(sub));
  }

  async getProofOfPossessionKey(deviceId: string, accessGroup: string) {
    await this.initializeOperation;
    return this.dPoPManager.fetchOrCreateDPoPKey(deviceId, accessGroup);
  }
  async sendProofOfPossessionKey(account: Account, deviceId: string, accessGroup: string) {
    await this.initializeOperation;
    return this.dPoPManager.sendProofOfPossessionKey(account, deviceId, accessGroup);
  }
  async rotateProofOfPossessionKey(account: Account, deviceId: string, accessGroup: string) {
    await this.initializeOperation;
    return this.dPoPManager.sendProofOfPossessionKey(account, deviceId, accessGroup, true);
  }
  async deleteProofOfPossessionKey(deviceId: string) {
    await this.initializeOperation;
    return this.dPoPManager.deleteDPoPKey(deviceId);
  }
  async getProofOfPossessionHeader(
    deviceId: string,
    accessGroup: string,
    method: string,
    url: string,
  ) {
    await this.initializeOperation;
    return this.dPoPManager.generateDPoPHeader(deviceId, accessGroup, method, url);
  }

  /** Signs in with the token of an older point of sale. */
  async exchangePOSXAuthTokenForIdentitySession(
    destination: string,
    audience: string,
    scopes: string[],
    legacyToken: string,
    deviceUUID: string,
  ): Promise<Account> {
    await this.initializeOperation;
    return this.posXAuthMigrationLogin.exchangePOSXAuthTokenForIdentitySession(
      destination,
      audience,
      scopes,
      legacyToken,
      deviceUUID,
      await this.settingsPersistency.isSharedDevice(),
    );
  }

  /** The accounts that the user had on their previous phone. */
  async getBlockStoreAndroidStoredAccountUUIDs() {
    await this.initializeOperation;
    return this.blockStoreRestorer.getStoredAccountUUIDs();
  }
  async restoreAccountFromBlockStoreAndroid(uuid: string) {
    await this.initializeOperation;
    return this.blockStoreRestorer.restoreAccount(uuid);
  }
  async restoreAllAccountsFromBlockStoreAndroid(presentUuids: ReadonlySet<string>) {
    await this.initializeOperation;
    return this.blockStoreRestorer.restoreAllAccounts(presentUuids);
  }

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

  async getLoggedInAccounts(): Promise<Account[]> {
    await this.initializeOperation;
    return this.acting.accountsPersistency.getCachedStoredAccounts();
  }

  async getUserInfo(account: Account) {
    await this.initializeOperation;
    return this.acting.userInfoManager.getUserInfo(account);
  }

  /** `beforeLogout` runs while the tokens are still valid, for requests such as deregistering the phone. */
  async logout(
    account: Account,
    sendIdTokenHint?: boolean,
    beforeLogout?: () => Promise<void>,
  ): Promise<void> {
    await this.initializeOperation;
    this.eventCoordinator.emitEvent({ type: 'logout', account });
    await this.acting.logoutManager.logout(account, sendIdTokenHint, beforeLogout);
    if (this.impersonatedParts) await this.clearAllData();
    this.eventCoordinator.emitEvent({ type: 'logout_completed', account });
  }

  async clearAllData(): Promise<void> {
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
    await this.accountsPersistency.removeAll();
    await this.pinAccountsPersistency.reset();
    await this.revokeLogoutTokenLater?.clearPersistedData();
  }

  async deleteAccountRequestAfterUserPresenceReLogin(account: Account): Promise<void> {
    await this.initializeOperation;
    return this.accountDeletionManager.deleteAccountRequestAfterUserPresenceReLogin(account);
  }

  async setSharedDevice(isShared: boolean) {
    await this.initializeOperation;
    return this.settingsPersistency.saveSharedDevice(isShared);
  }
  async isSharedDevice() {
    await this.initializeOperation;
    return this.settingsPersistency.isSharedDevice();
  }
  async setIsLoginScreenVisible(isVisible: boolean) {
    await this.initializeOperation;
    return this.settingsPersistency.setIsLoginScreenVisible(isVisible);
  }
  async isLoginScreenVisible() {
    await this.initializeOperation;
    return this.settingsPersistency.getIsLoginScreenVisible();
  }

  async getAccountBiometricAuthenticationState() {
    await this.initializeOperation;
    return this.acting.accountsPersistency.getCurrentBiometricAuthenticationState();
  }
  async enableAccountBiometricAuthentication() {
    await this.initializeOperation;
    return this.acting.accountsPersistency.enableBiometricStorage();
  }
  async disableAccountBiometricAuthentication() {
    await this.initializeOperation;
    return this.acting.accountsPersistency.disableBiometricStorage();
  }
  async resetAccountBiometricAuthentication() {
    await this.initializeOperation;
    return this.acting.accountsPersistency.resetBiometricStorage();
  }

  async requestAccess(account: Account, params: ExchangeParams, forceRefresh = false) {
    await this.initializeOperation;
    return this.acting.tokenManager.requestAccess(account, params, forceRefresh);
  }
  async requestAccessAndUpdateToken(token: AccessToken) {
    await this.initializeOperation;
    return this.acting.tokenManager.requestAccessAndUpdateToken(token);
  }
  async requestAccessToIdentity(account: Account, forceRefresh = false) {
    await this.initializeOperation;
    return this.acting.tokenManager.requestAccessToIdentityAndSchedulePrefetch(
      account,
      forceRefresh,
    );
  }
  async lostAccessToDestinationAndThrow(
    isMfaRequired: boolean,
    token: AccessToken,
    reason?: string,
  ): Promise<void> {
    await this.initializeOperation;
    return this.acting.tokenManager.lostAccessToDestinationAndThrow(isMfaRequired, token, reason);
  }
  async restoreAccessFromDiskDEPRECATED(account: Account, params: ExchangeParams) {
    await this.initializeOperation;
    return this.acting.tokenManager.restoreAccessFromDiskDEPRECATED(account, params);
  }
  async requestAudienceId(applicationName: string) {
    await this.initializeOperation;
    return this.network.requestAudienceId(applicationName);
  }

  async authenticateWebviews(
    account: Account,
    audience: string,
    scope: string,
    endpoint: string,
    finalUrl: string,
    options?: HandOffOptions,
  ): Promise<void> {
    await this.initializeOperation;
    if (this.isImpersonating()) return;
    return this.webviewAuthenticator.authenticateWebviews(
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
    await this.initializeOperation;
    return this.webviewAuthenticator.authenticateWebviewsWithToken(token, endpoint, finalUrl);
  }
  async clearWebviewCookies(domain: string) {
    await this.initializeOperation;
    return this.webviewAuthenticator.clearCookies(domain);
  }
  async clearAllWebviewCookies() {
    await this.initializeOperation;
    return this.webviewAuthenticator.clearAllCookies();
  }
  /**
   * Clears the cookies of users who have logged out. Call it before a web view loads a page, and
   * don't load the page if it fails.
   */
  async clearLeftWebviewCookies() {
    await this.initializeOperation;
    return this.webviewAuthenticator.clearLeftCookies();
  }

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
    const manager = this.createImpersonationManager();
    this.impersonationManager = manager;
    this.impersonatedParts = createImpersonatedParts(manager);
    try {
      await begin(manager);
    } catch (error) {
      await this.clearAllData();
      throw error;
    }
  }

  private createImpersonationManager = () =>
    new ImpersonationManager(this.config, this.persistentStorage, this.observabilityClient);

  getTokenPrefix = () => this.analyticEventCoordinator.getTokenPrefix();
  addIdentityEventListener = (listener: (event: IdentityEvent) => void) =>
    this.eventCoordinator.addEventListener(listener);
  addIdentityAnalyticEventListener = (listener: (event: IdentityAnalyticEvent) => void) =>
    this.analyticEventCoordinator.addEventListener(listener);
  emitExternalAnalyticsEvent = (event: IdentityAnalyticEvent) =>
    this.analyticEventCoordinator.emitEvent(event);

  /** The stored settings, for developers. Personal data is masked. */
  async debugGetStoredDataString(): Promise<string> {
    await this.initializeOperation;
    const rule = '='.repeat(54);
    const gap = ' '.repeat(6);
    const hidden = ['AccountData', 'PINAccountData', 'ImpersonatedData', 'RevokeLogoutTokenLater']
      .map((label) => `${label}:\nREDACTED\n\n${gap}\n${rule}\n`)
      .join('');
    const settings = await Promise.all(
      this.settingsPersistency
        .getKeysForMigration()
        .map(async (key) => `\n - ${key}: ${await this.persistentStorage.getItem(key)}`),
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
