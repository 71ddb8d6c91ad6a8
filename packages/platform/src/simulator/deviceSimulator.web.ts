import {
  announcements,
  boldText,
  fontScale,
  reduceMotion,
  screenNames,
} from '../accessibility/simulatedAccessibility';
import { alerts } from '../alert/simulatedAlerts';
import { appState, focus, memoryWarning } from '../app-state/simulatedAppState';
import { backButton } from '../back-button/simulatedBackButton';
import { biometry, biometryAnswer } from '../biometry/simulatedBiometry';
import { internalBuild } from '../build/internalBuild.web';
import { buildSettings } from '../build/settings';
import { cameraView } from '../camera/simulatedCamera';
import { clipboard } from '../clipboard/simulatedClipboard';
import { clock, timeZone } from '../clock/simulatedClock';
import { crashReporter } from '../crash-reporter/simulatedCrashReporter';
import { dateDialogs } from '../date-dialog/simulatedDateDialog';
import { settlingTime } from '../debounce/settlingTime.web';
import { previewedFile } from '../downloads/simulatedDownloads';
import { simulatedFiles as files } from '../files/simulatedFiles';
import { haptics } from '../haptics/simulatedHaptics';
import { network } from '../http/simulatedNetwork';
import { keyboardHeight } from '../keyboard/simulatedKeyboard';
import { links } from '../linking/simulatedLinks';
import { locales, numberFormat } from '../locale/simulatedLocale';
import { longPressTimeout } from '../long-press/simulatedLongPress';
import { nativeSide } from '../native-bridge/nativeBridge';
import { login } from '../oauth/simulatedLogin';
import { permissionAnswer, permissions } from '../permissions/simulatedPermissions';
import { platformVersion } from '../phone/simulatedPhone';
import { walletAnswer, walletCards, walletCheck } from '../phone-wallet/simulatedPhoneWallet';
import { plaidAnswer, plaidBank } from '../plaid-link/simulatedPlaidLink';
import { push } from '../push/simulatedPush';
import { secureStoreFailure } from '../secure-store/simulatedSecureStore';
import { emptyVault } from '../secure-store/vault';
import { sharedFile } from '../share-sheet/simulatedShareSheet';
import { webViews } from '../web-view/simulatedPages';
import { cornerRadius, insets, windowSize } from '../window/simulatedWindow';
import { keepSettings, resetSettings } from './setting';

export const deviceSimulator = {
  alerts,
  announcements,
  appState,
  backButton,
  biometry,
  biometryAnswer,
  boldText,
  cameraView,
  clipboard,
  clock,
  cornerRadius,
  crashReporter,
  dateDialogs,
  files,
  focus,
  fontScale,
  haptics,
  insets,
  internalBuild,
  keyboardHeight,
  links,
  locales,
  login,
  longPressTimeout,
  memoryWarning,
  nativeSide,
  network,
  numberFormat,
  permissionAnswer,
  permissions,
  plaidAnswer,
  plaidBank,
  platformVersion,
  previewedFile,
  push,
  reduceMotion,
  screenNames,
  secureStoreFailure,
  settlingTime,
  sharedFile,
  timeZone,
  walletAnswer,
  walletCards,
  walletCheck,
  webViews,
  windowSize,

  /** Restores a fresh phone. Call it between tests. */
  reset() {
    resetSettings();
    network.reset();
    crashReporter.reset();
    void emptyVault();
  },
  /** Keeps the current settings for this browser tab, even when the page is reloaded. */
  keep: () => keepSettings(),
};

if (buildSettings.flavour !== 'release') Object.assign(globalThis, { deviceSimulator });
