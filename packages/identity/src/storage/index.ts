export {
  ACCOUNTS_KEY,
  type AccountsPersistency,
  AccountsPersistencyImpl,
} from './accountsPersistency';
export { BiometricAuthenticationAccountsPersistencyImpl } from './biometricAccounts';
export { type BiometricOptions, BiometricStorage } from './biometricStorage';
export { DataMigration } from './dataMigration';
export { type IdentityStorage, InMemoryStorage } from './identityStorage';
export { KeychainPadding } from './keychainPadding';
export { PendingRefreshPersistency } from './pendingRefreshPersistency';
export { PersistentStorage } from './persistentStorage';
export { PINAccountsPersistency } from './pinAccountsPersistency';
export { RandomSecretPersistency } from './randomSecretPersistency';
export { SettingsPersistency } from './settingsPersistency';
