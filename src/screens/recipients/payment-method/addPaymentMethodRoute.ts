import { lazyScreen } from '#components/lazy-screen';
import type { RecipientSelectionResult } from '#components/transfers';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AddPaymentMethod: { recipientId: string };
    }
    interface RouteResults {
      AddPaymentMethod: RecipientSelectionResult;
    }
  }
}

export const addPaymentMethodRoute = defineRoute()({
  id: 'ledgora:add-payment-method',
  name: 'AddPaymentMethod',
  component: lazyScreen(() =>
    import('./AddPaymentMethodScreen').then((m) => m.AddPaymentMethodScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  path: 'recipients/payment-methods/new',
  linkable: false,
  title: { en: 'Payment method' },
});
