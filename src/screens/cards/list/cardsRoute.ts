import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const cardsRoute = defineRoute()({
  id: 'ledgora:cards',
  name: 'Cards',
  component: lazyScreen(() => import('./CardsListScreen').then((m) => m.CardsListScreen)),
  navigationType: 'screen',
  path: 'cards',
  title: { en: 'Cards' },
});
