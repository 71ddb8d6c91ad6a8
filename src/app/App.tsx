import { useEffect, useLayoutEffect } from 'react';
import { DeepLinkCapture, resetNavigation } from '#core/navigation';
import { openPayments } from '#core/submission';
import { clearOldUnusedKeys } from '#identity';
import { productionRoutes } from './navigators/productionRoutes.generated';
import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { PushMessages } from './notifications/PushMessages';
import { ConditionalDebuggerView } from './observability/ConditionalDebuggerView';
import { initializeObservability } from './observability/initializeObservability';
import { RequiredUpgrade } from './providers/RequiredUpgrade';
import { AppProviders } from './providers/tree';
import { Simulator } from './simulator/Simulator';

export function App() {
  useEffect(() => {
    initializeObservability();
    void clearOldUnusedKeys();
    void openPayments.tidy();
  }, []);
  // Android may take the whole app down while its process lives on. That closes no confirmation, and what is
  // answered afterwards has no place to be told. Runs before the screens go.
  useLayoutEffect(() => () => resetNavigation('Welcome'), []);
  return (
    <>
      <AppProviders>
        <RequiredUpgrade>
          <ValtrioNavigator />
          <PushMessages />
        </RequiredUpgrade>
        <ConditionalDebuggerView />
      </AppProviders>
      {/* Above the error page: the address that started the app is asked for once. */}
      <DeepLinkCapture routes={productionRoutes} />
      <Simulator />
    </>
  );
}
