import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Card: { cardId: string };
    }
  }
}

export const cardRoute = defineRoute()({
  id: 'ledgora:card',
  name: 'Card',
  component: lazyScreen(() => import('./CardScreen').then((m) => m.CardScreen)),
  navigationType: 'screen',
  path: 'cards/:cardId',
  params: [
    {
      name: 'cardId',
      type: 'id',
      description: 'BankingCard.id for the card to display.',
      examples: ['3216549'],
    },
  ],
  title: { en: 'Card' },
});
