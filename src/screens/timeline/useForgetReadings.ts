import { appState } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { forgetReadings, useBankingApolloClient } from '#api';

/**
 * Makes the app smaller in the background, where the system closes the largest first. Whoever comes back
 * to the timeline itself finds it ready, though.
 */
export function useForgetReadings() {
  const client = useBankingApolloClient();
  const navigation = useNavigation();
  useEffect(
    () =>
      appState.subscribe((name) => {
        // Not `isFocused`: a sheet may lie over the timeline.
        const { routes, index = 0 } = navigation.getState() ?? { routes: [] };
        if (name === 'background' && routes[index]?.name !== 'Timeline') forgetReadings(client);
      }),
    [client, navigation],
  );
}
