import { useEffect } from 'react';
import { tidyOpenPayments } from '#core/submission';
import { clearOldUnusedKeys } from '#identity';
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
      <Simulator />
    </>
  );
}
