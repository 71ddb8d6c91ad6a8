import { appState } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { forgetReadings, useBankingApolloClient } from '#api';

/** Shorter lists aren't worth it: all screens are drawn once more when their data are read anew. */
const MANY_ROWS = 500;

/**
 * Makes the app smaller in the background, where the system closes the largest first. Whoever comes back
 * to the timeline itself finds it ready, though.
 */
export function useForgetReadings(rowCount: number) {
  const client = useBankingApolloClient();
  const navigation = useNavigation();
  const onBackground = useEffectEvent(() => {
    // Not `isFocused`: a sheet may lie over the timeline.
    const { routes, index = 0 } = navigation.getState() ?? { routes: [] };
    const isOpen = routes[index]?.name === 'Timeline';
    if (rowCount >= MANY_ROWS && !isOpen) forgetReadings(client);
  });
  useEffect(() => appState.subscribe((name) => name === 'background' && onBackground()), []);
}
