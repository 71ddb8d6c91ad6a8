import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { TransferDeliveryMethodKind } from '#core/schema';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      EditPaymentMethod: { recipientId: string; transferDeliveryMethodId: string };
    }
    interface RouteResults {
      EditPaymentMethod: {
        deliveryMethodId: string;
        deliveryMethodKind: TransferDeliveryMethodKind;
        accountNumberLast4: string;
      };
    }
  }
}

export const editPaymentMethodRoute = defineRoute()({
  id: 'ledgora:edit-payment-method',
  name: 'EditPaymentMethod',
  component: lazyScreen(() =>
    import('./EditPaymentMethodScreen').then((m) => m.EditPaymentMethodScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  path: 'recipients/:recipientId/payment-methods/:transferDeliveryMethodId/edit',
  linkable: false,
  title: { en: 'Payment method' },
});
