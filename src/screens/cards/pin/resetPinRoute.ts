import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ResetPin: { cardId: string };
    }
  }
}

export const resetPinRoute = defineRoute()({
  id: 'ledgora:reset-pin',
  name: 'ResetPin',
  component: lazyScreen(() => import('./ResetPinScreen').then((m) => m.ResetPinScreen)),
  options: { gestureEnabled: false },
  navigationType: 'screen',
  path: 'card/:cardId/reset-pin',
  linkable: true,
  params: [
    {
      name: 'cardId',
      type: 'id',
      description: 'BankingCard.id for the card whose PIN to reset.',
      examples: ['3216549'],
    },
  ],
  title: { en: 'Reset PIN' },
});
