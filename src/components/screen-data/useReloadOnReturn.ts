import { onceSeenFor, useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { useOnFailedMoneyRefresh } from '#api';
import { isAccessDenied, isTfaSetupRequired, isUserAuthCancelled } from '#core/errors';
import { useOwnScreen } from '#core/navigation';
import { isNavigationBlocked } from '#core/submission';
import { useTellFailedRefresh } from './useTellFailedRefresh';

const RETRY_MS = 10_000;

/**
 * Loads again what the user sees when they return to the app, when the refresh after a payment has failed, and
 * after a failure when the network is back. A screen that is covered or in another tab waits until it is shown
 * again. After a payment it also loads again at intervals until that succeeds: nothing else tells that the bank can
 * read balances again.
 *
 * If `load` rejects after a return or a payment, a toast says so; further attempts are silent. `error` is what the
 * screen's query has failed with.
 */
export function useReloadOnReturn(load: () => Promise<unknown>, error: unknown): void {
  const { isOnTop } = useOwnScreen();
  const tellFailure = useTellFailedRefresh();
  const isLoading = useRef(false);
  /** Set when the user returns or has moved money, until a load succeeds. */
  const outdated = useRef<'untold' | 'told'>(undefined);
  const isAfterPayment = useRef(false);
  const cancelRetry = useRef(() => {});
  useEffect(() => () => cancelRetry.current(), []);

  const reload = useEffectEvent(async (): Promise<void> => {
    if (!(outdated.current || error) || isLoading.current || !isOnTop()) return;
    const wasTold = outdated.current !== 'untold';
    // The user has declined two-step authentication or its set-up. Only a press or their next return
    // may ask them again.
    if (wasTold && (isUserAuthCancelled(error) || isTfaSetupRequired(error))) return;
    isLoading.current = true;
    outdated.current = undefined;
    cancelRetry.current();
    try {
      await load();
    } catch (failure) {
      outdated.current ??= wasTold || tellFailure(failure) ? 'told' : 'untold';
      // A refusal isn't repeated unasked: the user might have to log in again, or be logged out.
      if (isUserAuthCancelled(failure) || isAccessDenied(failure)) isAfterPayment.current = false;
    }
    isLoading.current = false;
    isAfterPayment.current &&= !!outdated.current;
    if (isAfterPayment.current) cancelRetry.current = onceSeenFor(RETRY_MS, () => void reload());
    // The user may have left and returned meanwhile. On a phone that can also break off the request.
    if (outdated.current === 'untold') await reload();
  });

  useFocusEffect(useCallback(() => void reload(), []));
  useOnNetworkBack(() => void reload());
  useOnAppRefocus(() => {
    outdated.current = 'untold';
    void reload();
  });
  useOnFailedMoneyRefresh(() => {
    outdated.current = 'untold';
    isAfterPayment.current = true;
    // The form of the payment still shows its result.
    if (!isNavigationBlocked()) void reload();
  });
}
