import { lazyScreen } from '#components/lazy-screen';
import type { MoveMoneyAction } from '#components/transfers';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      MoveMoneySheet:
        | {
            /** The action whose form opens at once; without it the user chooses one. */
            initialAction?: MoveMoneyAction | 'checkDeposit';
            /** A deposit that the bank has returned, for which the user takes new photos. */
            checkDepositId?: string;
          }
        | undefined;
    }
  }
}

export const moveMoneySheetRoute = defineRoute()({
  id: 'ledgora:move-money-sheet',
  name: 'MoveMoneySheet',
  component: lazyScreen(() => import('./MoveMoneySheetScreen').then((m) => m.MoveMoneySheetScreen)),
  navigationType: 'modal',
  presentationStyle: 'transparentModal',
  path: 'move-money',
  linkable: false,
  title: { en: 'Move money' },
  metadata: () => import('./moveMoneyMetadata').then((m) => m.moveMoneyMetadata),
});
