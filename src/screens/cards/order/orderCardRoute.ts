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
        /** Where the holder's last card went. */
        shippingAddress?: Address;
        /** Openers that load again by themselves what has changed pass false. */
        refetchOnSuccess?: boolean;
        debugCurrentState?: string;
      };
    }
    interface RouteResults {
      /** The order was placed; "complete" when the bank hasn't said with which card. */
      OrderCard: { action: 'update'; card: OrderedCardFragment } | { action: 'complete' };
    }
  }
}

export const orderCardRoute = defineRoute()({
  id: 'ledgora:order-card',
  name: 'OrderCard',
  component: lazyScreen(() =>
    import('./OrderCardScreen').then((m) => ({ default: m.OrderCardScreen })),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'cards/order',
  linkable: false,
  title: { en: 'Order card' },
});
