import { lazyScreen } from '#components/lazy-screen';
import type { FundaraScreenProps } from './account/FundaraScreen';
import type { LineOfCreditScreenProps } from './line/LineOfCreditScreen';

// These pages open within the wallet's tab.

export const FundaraScreen = lazyScreen<FundaraScreenProps>(() =>
  import('./account/FundaraScreen').then((m) => m.FundaraScreen),
);
export const LineOfCreditScreen = lazyScreen<LineOfCreditScreenProps>(() =>
  import('./line/LineOfCreditScreen').then((m) => m.LineOfCreditScreen),
);
