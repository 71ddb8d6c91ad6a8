import { useEffect } from 'react';
import { initializeObservability } from '#app/observability';
import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { AppProviders } from './providers/tree';
import { Simulator } from './simulator';

export function App() {
  useEffect(initializeObservability, []);
  return (
    <>
      <AppProviders>
        <ValtrioNavigator />
      </AppProviders>
      <Simulator />
    </>
  );
}
