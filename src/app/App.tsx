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
  // Android may unmount the whole app while its process goes on. That must not count as closing a
  // confirmation, and an answer that arrives afterwards can't be shown. Runs before the screens
  // unmount.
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
      {/* Above the error page, so that the link that started the app is opened only once. */}
      <DeepLinkCapture routes={productionRoutes} />
      <Simulator />
    </>
  );
}
