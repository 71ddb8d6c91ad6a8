import { useEffect } from 'react';
import { DeepLinkCapture } from '#core/navigation';
import { tidyOpenPayments } from '#core/submission';
import { clearOldUnusedKeys } from '#identity';
import { productionRoutes } from './navigators/productionRoutes.generated';
import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { PushMessages } from './notifications/PushMessages';
import { ConditionalDebuggerView } from './observability/ConditionalDebuggerView';
import { initializeObservability } from './observability/initializeObservability';
import { AppProviders } from './providers/tree';
import { Simulator } from './simulator/Simulator';

export function App() {
  useEffect(() => {
    initializeObservability();
    void clearOldUnusedKeys();
    void tidyOpenPayments();
  }, []);
  return (
    <>
      <AppProviders>
        <ValtrioNavigator />
        <PushMessages />
        <ConditionalDebuggerView />
      </AppProviders>
      {/* Above the error page: the address that started the app is asked for once. */}
      <DeepLinkCapture routes={productionRoutes} />
      <Simulator />
    </>
  );
}
