import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

export const recipientsRoute = defineRoute()({
  id: 'ledgora:recipients',
  name: 'Recipients',
  component: lazyScreen(() => import('./RecipientsScreen').then((m) => m.RecipientsScreen)),
  navigationType: 'screen',
  path: 'settings/recipients',
  linkable: true,
  title: { en: 'Recipients' },
  metadata: () => import('./recipientsMetadata').then((m) => m.recipientsMetadata),
});
