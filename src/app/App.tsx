import { ValtrioNavigator } from './navigators/ValtrioNavigator';
import { AppProviders } from './providers/tree';
import { Simulator } from './simulator';

export const App = () => (
  <>
    <AppProviders>
      <ValtrioNavigator />
    </AppProviders>
    <Simulator />
  </>
);
