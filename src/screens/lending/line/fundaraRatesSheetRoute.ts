import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { FundaraRates } from './lineOfCreditAccount';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FundaraRatesSheet: { rates: FundaraRates };
    }
  }
}

export const fundaraRatesSheetRoute = defineRoute()({
  id: 'ledgora:fundara-rates-sheet',
  name: 'FundaraRatesSheet',
  component: lazyScreen(() =>
    import('./FundaraRatesSheetScreen').then((m) => m.FundaraRatesSheetScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'fundara/rates',
  linkable: false,
  title: { en: 'Rate for new draws' },
});
