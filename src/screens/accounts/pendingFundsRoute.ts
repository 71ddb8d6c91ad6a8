import { lazyScreen } from '#components/lazy-screen';
import { accountSheet } from '#components/main-sheet';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      PendingFunds: { bankAccountId: string };
    }
  }
}

export const pendingFundsRoute = defineRoute()({
  ...accountSheet,
  id: 'ledgora:pending-funds',
  name: 'PendingFunds',
  component: lazyScreen(() => import('./PendingFundsScreen').then((m) => m.PendingFundsScreen)),
  linkable: false,
  title: { en: 'Pending funds' },
});
