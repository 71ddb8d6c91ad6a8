import { lazyScreen } from '#components/lazy-screen';
import type { RecipientSelectionResult } from '#components/transfers';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RouteResults {
      AddRecipient: RecipientSelectionResult;
    }
  }
}

export const addRecipientRoute = defineRoute()({
  id: 'ledgora:add-recipient',
  name: 'AddRecipient',
  component: lazyScreen(() => import('./AddRecipientScreen').then((m) => m.AddRecipientScreen)),
  navigationType: 'modal',
  presentationStyle: 'fullScreenModal',
  path: 'recipients/new',
  linkable: true,
  title: { en: 'Add recipient' },
  metadata: () => import('./addRecipientMetadata').then((m) => m.addRecipientMetadata),
});
