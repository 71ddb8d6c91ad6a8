export {
  AccessibilityInfoNativeModule,
  announce,
  focusForScreenReader,
  fontScale,
  fontScaleLeftToApp,
  reduceMotion,
  sayScreen,
  screenReader,
} from './accessibility/accessibility';
export { type AlertButton, alert } from './alert/alert';
export { answerWithin } from './answerWithin';
export { type AppStateName, appState } from './app-state/appState';
export { onceSeenFor } from './app-state/onceSeenFor';
export { inOwnWindow, isOwnWindowOpen } from './app-state/ownWindows';
export { useOnAppRefocus } from './app-state/useOnAppRefocus';
export { backButton } from './back-button/backButton';
export { buildSettings, serviceHost } from './build/settings';
export { checkSides } from './camera/checkSides';
export { clipboard } from './clipboard/clipboard';
export { monotonicClock } from './clock/monotonicClock';
export {
  type CrashMetadata,
  type CrashReport,
  type CrashReporter,
  crashReporter,
} from './crash-reporter/crashReporter';
export { createLock } from './createLock';
export { md5, sha256 } from './crypto/digest';
export * from './crypto/encoding';
export { randomBytes, uuid } from './crypto/random';
export {
  type DateDialogOptions,
  type DateDialogReport,
  dateDialog,
} from './date-dialog/dateDialog';
export {
  acceptsPress,
  debouncePresses,
  isSecondTap,
  notePress,
  pressedAt,
  useDebouncedPresses,
  useDebouncedPressesAround,
} from './debounce/debouncePresses';
export { appInfo } from './device/appInfo';
export {
  getDeviceIdForVendor,
  getInstallReferrerInfo,
  requestAttributionToken,
} from './device/attribution';
export { deviceInfo } from './device/device';
export { getInstallId, INSTALL_ID_ASYNC_STORAGE_KEY } from './device/installId';
export { type DeviceValue, useDeviceValue } from './deviceValue';
export {
  downloadsFolder,
  MobileBridgeFilePreview,
  type SavedFile,
  VendrixDownloadManagerNativeModule,
} from './downloads/downloads';
export { getDocument } from './downloads/getDocument';
export { createEvent } from './event';
export { normalizeFilePath, toFileUrl } from './files/filePath';
export { files } from './files/files';
export { getFile } from './files/getFile';
export { pictureUrl } from './files/pictureUrl';
export { HapticFeedbackNativeModule } from './haptics/haptics';
export { type Http, type HttpRequest, http } from './http/http';
export { useOnNetworkBack } from './http/networkBack';
export {
  type BackgroundModule,
  backgroundModule,
  identityModule,
  type VendrixIdentityModule,
} from './identity-module/identityModule';
export { afterInteractions } from './interactions/afterInteractions';
export { jsonText } from './jsonText';
export { type KeyStore, keyStore } from './key-store/keyStore';
export { keyboard } from './keyboard/keyboard';
export { isRefused } from './linking/isRefused';
export { type Linking, linking } from './linking/linking';
export { locales, type NumberFormat, numberFormat, timeZone } from './locale/locale';
export { LongPressTimeoutNativeModule } from './long-press/longPress';
export { nativeBridge } from './native-bridge/nativeBridge';
export {
  type OAuthClient,
  type OAuthRequest,
  type OAuthResult,
  oauthClient,
} from './oauth/oauthClient';
export { parseUrl } from './parseUrl';
export { pause } from './pause';
export { type Permission, type PermissionStatus, permissions } from './permissions/permissions';
export { phone } from './phone/phone';
export {
  canAddCardToWallet,
  WalletProvisioningNativeModule,
  type WalletToken,
} from './phone-wallet/phoneWallet';
export {
  type PlaidLinkExit,
  type PlaidLinkSuccess,
  plaidLink,
} from './plaid-link/plaidLink';
export {
  OnDeviceProbatoNativeModule,
  type ProbatoConfiguration,
  ProbatoNativeModule,
  takeUncaughtErrors,
} from './probato/probato';
export { type PushMessage, pushMessages } from './push/pushMessages';
export {
  type Prompt,
  type SecureItem,
  type SecureStore,
  secureStore,
} from './secure-store/secureStore';
export { shareSheet } from './share-sheet/shareSheet';
export { type DeviceSimulator, deviceSimulator } from './simulator/deviceSimulator';
export { nativeObservability } from './telemetry/nativeObservability';
export { type Telemetry, type TelemetryAttributes, telemetry } from './telemetry/telemetry';
export type { TextInputInstance } from './textInputInstance';
export { ToastNativeModule } from './toast/toast';
export { useSignalValue } from './useSignalValue';
export { ScreenCornerRadius, VisibleWindowFrameModule, windowSize } from './window/window';
