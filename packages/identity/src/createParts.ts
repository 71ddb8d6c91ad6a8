import type { ObservabilityClient } from '@ledgora/observability';
import { StorageType } from './account';
import type { IdentityConfig } from './config';
import { createEndpointUrls } from './endpoints';
import { getObserveAnalyticsError } from './errors';
import type { AnalyticsEventsCoordinator, EventCoordinator, IdentityEvent } from './events';
import { Experiments } from './experiments';
import { IdentityNetworkWrapper } from './network/IdentityNetworkWrapper';
import { NetworkUtil } from './network/NetworkUtil';
import { AccountManagerImpl } from './session/AccountManager';
import { BlockStoreAndroidAccountRestorer } from './session/BlockStoreAndroidAccountRestorer';
import { ClientIdOptimizations } from './session/ClientIdOptimizations';
import { ResiliencyClockSkewPoller } from './session/ClockSkewPoller';
import { DeviceAuthorizationGrant } from './session/DeviceAuthorizationGrant';
import { DPoPManager } from './session/DPoPManager';
import { IdempotencyTokenGenerator } from './session/idempotencyToken';
import { KickoutEventDebouncer } from './session/KickoutEventDebouncer';
import { LoginManager } from './session/LoginManager';
import { AccountDeletionManagerImpl, LogoutManagerImpl } from './session/LogoutManager';
import { PINGrant } from './session/PINGrant';
import { POSXAuthMigrationLogin } from './session/POSXAuthMigrationLogin';
import { PrefetchIdentityAccessTokenService } from './session/PrefetchService';
import { RevokeLogoutTokenLater } from './session/RevokeLogoutTokenLater';
import { Sessions } from './session/Session';
import type { TestAccountHelper } from './session/TestAccountHelper';
import { TestAccountLoginService } from './session/TestAccountLoginService';
import { OAuthTokenManager } from './session/TokenManager';
import { TokenRevoker } from './session/TokenRevoker';
import { UserInfoManagerImpl } from './session/UserInfoManager';
import { WebviewAuthenticator } from './session/WebviewAuthenticator';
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
import { earlierLogin } from './tokens';

export type IdentityParts = ReturnType<typeof createParts>;

/** Creates the parts of the identity client, and connects them. */
export function createParts(
  config: IdentityConfig,
  observabilityClient: ObservabilityClient,
  events: EventCoordinator<IdentityEvent>,
  analytics: AnalyticsEventsCoordinator,
  testAccountHelper: TestAccountHelper,
) {
  const sessions = new Sessions();
  const padding = new KeychainPadding();
  const persistentStorage = new PersistentStorage(
    padding,
    analytics,
    config.sharedPrefsFallbackEnabled ?? false,
    config.enableDeviceMigrationIos ?? false,
  );
  const experiments = new Experiments(persistentStorage);
  analytics.setExperiments(experiments);
  const clockSkewSecondsProvider = () => resiliencyClockSkewPoller.getEffectiveClockSkewSeconds();

  const isInMemory = config.storageType === StorageType.InMemory;
  const accountStore = isInMemory ? new InMemoryStorage() : persistentStorage;
  const dataMigration = new DataMigration(
    accountStore,
    analytics,
    config.enableDeviceMigrationIos ?? false,
  );
  const biometricOptions = () => config.accountBiometricAuthenticationOptions;
  const accountsPersistency = new AccountsPersistencyImpl(
    accountStore,
    analytics,
    new BiometricAuthenticationAccountsPersistencyImpl(
      new BiometricStorage(biometricOptions, padding),
      persistentStorage,
      biometricOptions,
      !isInMemory,
    ),
    clockSkewSecondsProvider,
    sessions,
  );
  const pinAccountsPersistency = new PINAccountsPersistency(
    persistentStorage,
    clockSkewSecondsProvider,
  );
  const settingsPersistency = new SettingsPersistency(persistentStorage);
  const randomSecret = new RandomSecretPersistency(persistentStorage);

  const oAuthEndpointUrls = createEndpointUrls(config.identityUrl, config.chromeCustomTabAndroid);
  const networkUtil = new NetworkUtil(
    config.runOnDebugServer ?? false,
    observabilityClient,
    (token) => tokenManager.requestAccessAndUpdateToken(token),
    config.userAgent,
    config.retryBackoffConfig,
  );
  const network = new IdentityNetworkWrapper(
    oAuthEndpointUrls,
    config,
    experiments,
    networkUtil,
    analytics,
  );
  const blockStore = new BlockStoreService(config.blockStoreEnabledAndroid === true, experiments);
  const accountManager = new AccountManagerImpl(
    network,
    sessions,
    accountsPersistency,
    pinAccountsPersistency,
    events,
    analytics,
    clockSkewSecondsProvider,
    blockStore,
    // `revoker` is created below, since it needs the token manager, which needs this object.
    (token, options) => revoker.revoke(token, options),
  );
  const loginManager = new LoginManager(
    settingsPersistency,
    accountManager,
    analytics,
    observabilityClient,
    sessions,
    testAccountHelper,
    new TestAccountLoginService(testAccountHelper, settingsPersistency, network, accountManager),
  );
  const deviceAuthorizationGrant = new DeviceAuthorizationGrant(
    settingsPersistency,
    network,
    accountManager,
    analytics,
  );
  const idempotencyTokenGenerator = new IdempotencyTokenGenerator(
    randomSecret,
    new PendingRefreshPersistency(persistentStorage),
  );
  const clientId = new ClientIdOptimizations(
    config,
    settingsPersistency,
    network,
    accountsPersistency,
  );
  const resiliencyClockSkewPoller = new ResiliencyClockSkewPoller(
    config,
    experiments,
    networkUtil,
    observabilityClient,
    persistentStorage,
    analytics,
  );
  const tokenManager: OAuthTokenManager = new OAuthTokenManager({
    config,
    experiments,
    network,
    events,
    analytics,
    accounts: accountsPersistency,
    pinAccounts: pinAccountsPersistency,
    accountManager,
    blockStore,
    idempotencyTokenGenerator,
    kickoutDebouncer: new KickoutEventDebouncer(
      events,
      analytics,
      observabilityClient,
      config.kickoutDebounceTimeMs,
    ),
    clientId,
    prefetchService: new PrefetchIdentityAccessTokenService((account) => {
      tokenManager
        .requestAccessToIdentityAndSchedulePrefetch(account, true)
        .catch((error) =>
          console.log(
            `Prefetching identity token failed ${(error as Error).name} ${getObserveAnalyticsError(error)}`,
          ),
        );
    }),
    clockSkewPoller: resiliencyClockSkewPoller,
    clockSkewSecondsProvider,
    endEarlierLogins({ userInfo }, refreshTokens) {
      for (const token of refreshTokens)
        revoker.revoke(earlierLogin(userInfo.sub, token)).catch(() => {});
    },
  });
  const blockStoreRestorer = new BlockStoreAndroidAccountRestorer(
    blockStore,
    network,
    accountManager,
    settingsPersistency,
    clientId,
    config,
    analytics,
    idempotencyTokenGenerator,
  );
  const posXAuthMigrationLogin = new POSXAuthMigrationLogin(
    config,
    accountManager,
    network,
    settingsPersistency,
  );
  const webviewAuthenticator = new WebviewAuthenticator(
    tokenManager,
    network,
    config.identityUrl,
    config.userAgent ?? '',
    analytics,
    testAccountHelper,
    new WebviewCookies(persistentStorage),
  );
  const dPoPManager = new DPoPManager(tokenManager, network);
  const pinGrant = new PINGrant(
    settingsPersistency,
    accountManager,
    dPoPManager,
    network,
    tokenManager,
  );
  const userInfoManager = new UserInfoManagerImpl(
    network,
    accountManager,
    tokenManager,
    accountsPersistency,
    pinAccountsPersistency,
  );
  const revoker: TokenRevoker = new TokenRevoker(
    network,
    tokenManager,
    clientId,
    idempotencyTokenGenerator,
  );
  const revokeLogoutTokenLater = isInMemory
    ? undefined
    : new RevokeLogoutTokenLater(
        persistentStorage,
        revoker,
        randomSecret,
        observabilityClient,
        clockSkewSecondsProvider,
      );
  const logoutManager = new LogoutManagerImpl(
    accountManager,
    accountsPersistency,
    revoker,
    revokeLogoutTokenLater,
    analytics,
    observabilityClient,
  );
  const accountDeletionManager = new AccountDeletionManagerImpl(network);

  return {
    persistentStorage,
    experiments,
    dataMigration,
    accountsPersistency,
    pinAccountsPersistency,
    settingsPersistency,
    oAuthEndpointUrls,
    network,
    loginManager,
    deviceAuthorizationGrant,
    clientId,
    resiliencyClockSkewPoller,
    tokenManager,
    blockStoreRestorer,
    posXAuthMigrationLogin,
    webviewAuthenticator,
    dPoPManager,
    pinGrant,
    userInfoManager,
    revokeLogoutTokenLater,
    logoutManager,
    accountDeletionManager,
  };
}
