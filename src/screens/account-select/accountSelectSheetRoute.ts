import { lazyScreen } from '#components/lazy-screen';
import { accountSheet } from '#components/main-sheet';
import type { AccountSelection } from '#components/transfers';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AccountSelectSheet: {
        type: 'source' | 'destination';
        accountTypes: readonly AccountSelection['type'][];
        /** The account that is selected now; its id is empty when there is none. */
        select: AccountSelection;
        /** The other side of the transfer, which is left out of the list. */
        exclude?: AccountSelection;
        /** Leaves out own accounts that are still being opened. */
        withNumbersOnly?: boolean;
      };
    }
    interface RouteResults {
      AccountSelectSheet: AccountSelection;
    }
  }
}

export const accountSelectSheetRoute = defineRoute()({
  ...accountSheet,
  id: 'ledgora:account-select-sheet',
  name: 'AccountSelectSheet',
  component: lazyScreen(() =>
    import('./AccountSelectSheetScreen').then((m) => m.AccountSelectSheetScreen),
  ),
  path: 'select-account',
  linkable: false,
  title: { en: 'Select account' },
});
