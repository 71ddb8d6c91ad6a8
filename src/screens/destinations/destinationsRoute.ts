import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const destinationsRoute = defineRoute()({
  id: 'ledgora:destinations',
  name: 'Destinations',
  component: lazyScreen(() => import('./DestinationsScreen').then((m) => m.DestinationsRoute)),
  navigationType: 'screen',
  options: { animation: 'fade', gestureEnabled: false },
  path: 'destinations',
  linkable: false,
  title: { en: 'Select profile' },
});
