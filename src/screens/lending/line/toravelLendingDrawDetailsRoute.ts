import { lazyScreen } from '#components/lazy-screen';
import { BetaFlagName } from '#core/flags';
import { defineRoute } from '#core/navigation';
import type { CashTrancheDetails } from './draws';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ToravelLendingDrawDetails: { tranche: CashTrancheDetails };
    }
    interface RouteResults {
      ToravelLendingDrawDetails: { action: 'edit' | 'payEarly' };
    }
  }
}

export const toravelLendingDrawDetailsRoute = defineRoute()({
  id: 'ledgora:toravel-lending-draw-details',
  name: 'ToravelLendingDrawDetails',
  component: lazyScreen(() =>
    import('./ToravelLendingDrawDetailsScreen').then((m) => m.ToravelLendingDrawDetailsScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'fundara/draw-details',
  linkable: false,
  title: { en: 'Draw details' },
  eligibility: { flags: [BetaFlagName.FundaraLineRollout] },
});
