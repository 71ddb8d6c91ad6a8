import { LoadingIndicator } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import type {
  MobileBridgeClient,
  MobileBridgeScreenHost,
  MobileBridgeWebViewProps,
} from '@ledgora/mobile-bridge';
import { useSignalValue } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useShowToast } from '#components/toasts';
import { useUnsavedChangesAlert } from '#components/unsaved-changes';
import { isResettingNavigation, useSwitchGuard } from '#core/navigation';
import type { AdminNavigation } from './adminNavigation';
import { ErrorCover, FullPageLoader, ProgressBar } from './pageCovers';
import { adminWebViewStrings } from './strings';
import { useMobileBridgeHeaders } from './useMobileBridgeHeaders';
import { useMobileBridgeNavigation } from './useMobileBridgeNavigation';

interface HostOptions extends Pick<MobileBridgeWebViewProps, 'onLayout'> {
  defaultHeaderTitle?: string;
  bottomTabBarHeight?: number;
  disableMobileBridgeHeader?: boolean;
  sheet?: boolean;
}

/** The functions with which the bridge controls this screen. */
export function useMobileBridge(
  {
    defaultHeaderTitle,
    bottomTabBarHeight,
    disableMobileBridgeHeader = false,
    sheet = false,
    onLayout,
  }: HostOptions,
  client?: MobileBridgeClient,
): MobileBridgeScreenHost {
  const [i18n] = useI18n(adminWebViewStrings);
  const { showErrorToast } = useShowToast();
  const navigation = useNavigation<AdminNavigation>();
  const [dirty, setDirty] = useState(false);
  const [blocking, setBlocking] = useState(false);
  const insets = useSafeAreaInsets();

  const otherSite = useSignalValue(client?.flowManager.otherSite);
  const { showWayBack, ...header } = useMobileBridgeHeaders({
    dirty,
    otherSite,
    navigation,
    defaultHeaderTitle,
    disableMobileBridgeHeader,
    sheet,
  });

  const steps = useMobileBridgeNavigation(navigation);

  const showUnsavedChangesAlert = useUnsavedChangesAlert();
  // The first screen of a web view asks for those above it, too: all of them close together.
  useSwitchGuard(
    !onLayout,
    () =>
      new Promise((resolve) => {
        if (!client?.flowManager.screenManager.unsaved.length) return resolve(true);
        showUnsavedChangesAlert({
          onKeepEditing: () => resolve(false),
          onDiscard: () => resolve(true),
        });
      }),
  );

  return {
    ...header,
    ...steps,
    addListener: navigation.addListener,
    dispatch: navigation.dispatch,
    isResettingNavigation,
    // The header is clear of the status bar already.
    safeAreaInsets: { ...insets, top: 0 },
    bottomTabBarHeight,
    blocking,
    setBlocking,
    setDirty,
    showUnsavedChangesAlert,
    showDownloadFailure: () => showErrorToast(i18n.translate('downloadFailed')),
    triggerHapticFeedback() {},
    loadingComponent: <FullPageLoader onEnd={showWayBack} />,
    blockingComponent: <LoadingIndicator state="blocking" />,
    progressBarComponent: <ProgressBar />,
    errorComponent: (error, retry) => (
      <ErrorCover
        error={error}
        client={client}
        retry={retry}
        onShow={showWayBack}
        goBack={disableMobileBridgeHeader && !otherSite?.untrustedHost ? steps.goBack : undefined}
      />
    ),
  };
}
