import { useEffect } from 'react';
import { initializeObservability } from '#app/observability';
import { clearOldUnusedKeys } from '#identity';
import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { PushMessages } from './notifications/PushMessages';
import { AppProviders } from './providers/tree';
import { Simulator } from './simulator';

export function App() {
  useEffect(() => {
    initializeObservability();
    void clearOldUnusedKeys();
  }, []);
  return (
    <>
      <AppProviders>
        <ValtrioNavigator />
        <PushMessages />
      </AppProviders>
      <Simulator />
    </>
  );
}
