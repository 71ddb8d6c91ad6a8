import type { OrderedCardFragment } from '#api';
import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { Address } from '#core/schema';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      OrderCard: {
        cardHolderId: string;
        cardHolderName: string;
        /** The account that the card will spend from. */
        bankAccountId: string;
        /** The address to which the user's last card was shipped. */
        shippingAddress?: Address;
        /** False when the opener reloads the changed data itself. */
        refetchOnSuccess?: boolean;
        debugCurrentState?: string;
      };
    }
    interface RouteResults {
      /** "complete" means that the order was placed, but the bank returned no card. */
      OrderCard: { action: 'update'; card: OrderedCardFragment } | { action: 'complete' };
    }
  }
}

export const orderCardRoute = defineRoute()({
  id: 'ledgora:order-card',
  name: 'OrderCard',
  component: lazyScreen(() => import('./OrderCardScreen').then((m) => m.OrderCardScreen)),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'cards/order',
  linkable: false,
  title: { en: 'Order card' },
});
