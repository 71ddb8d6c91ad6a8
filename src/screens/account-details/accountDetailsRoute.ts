import { lazyScreen } from '#components/lazy-screen';
import { accountSheet } from '#components/main-sheet';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** Without an id the page shows the primary account, and the user can choose another one. */
      AccountDetails: { bankAccountId?: string } | undefined;
    }
  }
}

export const accountDetailsRoute = defineRoute()({
  ...accountSheet,
  id: 'ledgora:account-details',
  name: 'AccountDetails',
  component: lazyScreen(() => import('./AccountDetailsScreen').then((m) => m.AccountDetailsScreen)),
  path: 'account/:bankAccountId',
  linkable: false,
  params: [{ name: 'bankAccountId', type: 'id', description: 'The account whose numbers to show' }],
  title: { en: 'Account details' },
});
