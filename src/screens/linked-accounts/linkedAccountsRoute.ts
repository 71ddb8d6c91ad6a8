import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** The page shows its own title and never reads this one. */
      LinkedAccounts: { title?: string } | undefined;
    }
  }
}

export const linkedAccountsRoute = defineRoute()({
  id: 'ledgora:linked-accounts',
  name: 'LinkedAccounts',
  component: lazyScreen(() => import('./LinkedAccountsScreen').then((m) => m.LinkedAccountsScreen)),
  navigationType: 'screen',
  path: 'settings/linked-accounts',
  linkable: true,
  title: { en: 'Linked accounts' },
});
