import { lazyScreen } from '#components/lazy-screen';
import type { MoveMoneyAction } from '#components/transfers';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      MoveMoneySheet:
        | {
            /** What it opens on; without it people choose. */
            initialAction?: MoveMoneyAction | 'checkDeposit';
            /** A deposit that the bank has sent back, to be photographed anew. */
            checkDepositId?: string;
          }
        | undefined;
    }
  }
}

export const moveMoneySheetRoute = defineRoute()({
  id: 'ledgora:move-money-sheet',
  name: 'MoveMoneySheet',
  component: lazyScreen(() =>
    import('./MoveMoneySheetScreen').then((m) => ({ default: m.MoveMoneySheetScreen })),
  ),
  navigationType: 'modal',
  presentationStyle: 'transparentModal',
  path: 'move-money',
  linkable: false,
  title: { en: 'Move money' },
  metadata: () => import('./moveMoneyMetadata').then((m) => m.moveMoneyMetadata),
});
