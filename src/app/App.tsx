import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { AppProviders } from './providers/tree';

export const App = () => (
  <AppProviders>
    <ValtrioNavigator />
  </AppProviders>
);
