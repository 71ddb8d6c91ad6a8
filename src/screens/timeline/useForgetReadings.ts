import { appState } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { forgetReadings, useBankingApolloClient } from '#api';

/** Shorter lists aren't worth it: afterwards all screens read their data and render once more. */
const MANY_ROWS = 500;

/**
 * Frees memory in the background, where Android ends the largest apps first. If the timeline itself
 * is open, its data stay, so that the user finds it ready.
 */
export function useForgetReadings(rowCount: number) {
  const client = useBankingApolloClient();
  const navigation = useNavigation();
  const onBackground = useEffectEvent(() => {
    // Not `isFocused`: a sheet may cover the timeline.
    const { routes, index = 0 } = navigation.getState() ?? { routes: [] };
    const isOpen = routes[index]?.name === 'Timeline';
    if (rowCount >= MANY_ROWS && !isOpen) forgetReadings(client);
  });
  useEffect(() => appState.subscribe((name) => name === 'background' && onBackground()), []);
}
