import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** False when the opener reloads the changed data itself. */
      ActivateCard: { cardId: string; refetchOnSuccess?: boolean };
    }
    interface RouteResults {
      ActivateCard: { action: 'activated' };
    }
  }
}

export const activateCardRoute = defineRoute()({
  id: 'ledgora:activate-card',
  name: 'ActivateCard',
  component: lazyScreen(() => import('./ActivateCardScreen').then((m) => m.ActivateCardScreen)),
  options: { gestureEnabled: false },
  navigationType: 'screen',
  path: 'card/:cardId/activate',
  linkable: false,
  params: [
    {
      name: 'cardId',
      type: 'id',
      description: 'BankingCard.id for the card to activate.',
      examples: ['3216549'],
    },
  ],
  title: { en: 'Activate card' },
});
