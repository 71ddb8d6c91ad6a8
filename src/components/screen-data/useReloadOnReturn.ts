import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffectEvent, useRef } from 'react';
import { useOwnScreen } from '#core/navigation';
import { useTellFailedRefresh } from './useTellFailedRefresh';

/**
 * Loads again what the user sees when they return to the app, and after a failure when the network is
 * back. A screen that is covered or in another tab waits until it is shown again.
 *
 * If `load` rejects after a return, a toast says so; further attempts are silent.
 */
export function useReloadOnReturn(load: () => Promise<unknown>, hasFailed: boolean): void {
  const { isOnTop } = useOwnScreen();
  const tellFailure = useTellFailedRefresh();
  const isLoading = useRef(false);
  /** Set when the user returns, until a load succeeds. */
  const outdated = useRef<'untold' | 'told'>(undefined);

  const reload = useEffectEvent(async () => {
    if (!(outdated.current || hasFailed) || isLoading.current || !isOnTop()) return;
    const wasTold = outdated.current !== 'untold';
    outdated.current = undefined;
    isLoading.current = true;
    try {
      await load();
    } catch (error) {
      outdated.current = wasTold || tellFailure(error) ? 'told' : 'untold';
    }
    isLoading.current = false;
  });

  useFocusEffect(useCallback(() => void reload(), []));
  useOnNetworkBack(() => void reload());
  useOnAppRefocus(() => {
    outdated.current = 'untold';
    void reload();
  });
}
