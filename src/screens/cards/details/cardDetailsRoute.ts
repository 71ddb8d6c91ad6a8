import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CardDetails: { cardId: string };
    }
  }
}

export const cardDetailsRoute = defineRoute()({
  id: 'ledgora:card-details',
  name: 'CardDetails',
  component: lazyScreen(() => import('./CardDetailsScreen').then((m) => m.CardDetailsScreen)),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'card/:cardId/details',
  linkable: false,
  params: [
    {
      name: 'cardId',
      type: 'id',
      description: 'BankingCard.id for the card whose details to display.',
      examples: ['3216549'],
    },
  ],
  title: { en: 'Card details' },
});
