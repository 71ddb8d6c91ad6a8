import type { Destination } from '@ledgora/admin-auth';
import { ReanimatedBox } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { appState } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { NetworkError } from '#components/network-error';
import { Screen } from '#components/screen';
import { useIdentityContext } from '#core/account';
import { useDestinations } from '#core/business';
import { DestinationStoreList } from './DestinationStoreList';
import { LogoAnimation } from './LogoAnimation';
import { NoDestinationsError } from './NoDestinationsError';
import { PickerHeader } from './PickerHeader';
import { isDestinationActive } from './selection';
import { destinationsStrings } from './strings';
import { useValtrioNotificationNavigation } from './useNotificationNavigation';
import { usePicker } from './usePicker';
import { useStoredDestination } from './useStoredChoice';
import { useSwitchDestination } from './useSwitch';

/** After signing in: which store to work on, where stores are chosen directly. */
export function SwitchDestinationScreen() {
  const [i18n] = useI18n(destinationsStrings);
  const { account } = useIdentityContext();
  const { destinations, loading, error, fetchDestinations } = useDestinations();
  const { selectedDestinationId, switchDestination, selectInactiveDestination } =
    useSwitchDestination(destinations, 'SwitchDestinationScreen');
  const stored = useStoredDestination({
    autoSelect: true,
    userId: account?.userInfo.sub,
    destinations,
    loadingDestinations: loading,
  });
  const [first, ...others] = destinations ?? [];
  const single = first && isDestinationActive(first) ? first : undefined;
  useRefetchOnReturn(fetchDestinations);

  const { isLoading, isMarkShown, isLeaving, select, onMarkGone } = usePicker<Destination>({
    choices: destinations,
    isListLoading: loading,
    isCandidateLoading: stored.status === 'loading',
    candidate: others.length > 0 ? stored.destination : single,
    notifications: useValtrioNotificationNavigation(),
    switchTo: switchDestination,
    showsListWhileSwitching: true,
  });

  if (isMarkShown)
    return (
      <LogoAnimation
        accessibilityLabel={i18n.translate('SwitchDestinationScreen.loadingAccessibilityLabel')}
        isLoading={isLoading}
        isLeaving={isLeaving}
        onAnimationComplete={onMarkGone}
      />
    );
  if (!destinations?.length && !error)
    return (
      <ReanimatedBox flex={1} backgroundColor="surface-base" entering={FadeIn}>
        <NoDestinationsError />
      </ReanimatedBox>
    );
  return (
    <Screen
      footerFade="scrim"
      header={<PickerHeader title={i18n.translate('SwitchDestinationScreen.title')} />}
    >
      {destinations?.length ? (
        <DestinationStoreList
          destinations={destinations}
          selectedDestinationId={selectedDestinationId}
          onSelectActiveDestination={select}
          onSelectInactiveDestination={selectInactiveDestination}
        />
      ) : (
        <NetworkError error={error} onRefresh={fetchDestinations} />
      )}
    </Screen>
  );
}

/** The user may have opened or reactivated a store in the admin meanwhile. */
function useRefetchOnReturn(fetchDestinations: () => Promise<void>) {
  const lastState = useRef(appState.get());
  useFocusEffect(
    useCallback(
      () =>
        appState.subscribe((state) => {
          if (lastState.current === 'background' && state === 'active') void fetchDestinations();
          lastState.current = state;
        }),
      [fetchDestinations],
    ),
  );
}
