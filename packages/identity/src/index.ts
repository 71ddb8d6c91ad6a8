export {
  Account,
  BiometricAuthState,
  StorageType,
  type UserInfo,
} from './account';
export type { IdentityConfig } from './config';
export {
  AccountKickoutError,
  AppAuthError,
  AudienceKickoutError,
  BiometricStorageError,
  ConfigurationError,
  DestinationListError,
  IllegalStateError,
  InvitePendingError,
  isMfaEnrollmentRequiredMessage,
  LoggedOutError,
  LoginInProgressError,
  MfaEnrollmentRequiredError,
  NetworkError,
  PINAuthError,
  ServerError,
  StoreCreationError,
  StoreSetupError,
  safeGetNumberProperty,
  safeGetStringProperty,
  TokenExchangeError,
  UserCancellationError,
  UserInfoError,
  WebviewLoginError,
  withoutQuery,
} from './errors';
export {
  AnalyticsEventsCoordinator,
  EventCoordinator,
  type IdentityAnalyticEvent,
  type IdentityEvent,
} from './events';
export { IdentityClient } from './IdentityClient';
export { DEFAULT_RETRY_BACKOFF_CONFIG, type RetryBackoffConfig } from './network/backoff';
export type { DeviceAuthorizationOutcome } from './network/deviceAuthorizationOutcome';
export { NetworkUtil } from './network/NetworkUtil';
export {
  BlockStoreRestoreError,
  type RestoreSummary,
} from './session/BlockStoreAndroidAccountRestorer';
export type { DeviceLogin, DeviceLoginFailure } from './session/DeviceAuthorizationGrant';
export type { ImpersonatedData } from './session/ImpersonationManager';
export type { PINLoginOptions, PINLoginResult } from './session/PINGrant';
export { TestAccountHelper, type TestAccountOptions } from './session/TestAccountHelper';
export {
  adminWebHosts,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  SHOP_HOST_SUFFIX,
} from './settings';
export { KeychainPadding, PersistentStorage } from './storage';
export {
  AccessToken,
  type ExchangeParams,
  IdentityAccessToken,
  LogoutMarker,
  ZERO_SKEW,
} from './tokens';
export * from './urls';
export { validateLocalDevMyShopDomain } from './validators';
