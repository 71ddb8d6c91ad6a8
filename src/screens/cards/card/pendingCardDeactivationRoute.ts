import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** The date as the screen shows it. */
      PendingCardDeactivation: { deactivationDate: string };
    }
  }
}

export const pendingCardDeactivationRoute = defineRoute()({
  id: 'ledgora:pending-card-deactivation',
  name: 'PendingCardDeactivation',
  component: lazyScreen(() =>
    import('./PendingCardDeactivationSheet').then((m) => m.PendingCardDeactivationSheet),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'card/pending-deactivation',
  linkable: false,
  title: { en: 'Card deactivation' },
});
