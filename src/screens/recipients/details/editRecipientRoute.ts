import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      EditRecipient: { recipientId: string };
    }
  }
}

export const editRecipientRoute = defineRoute()({
  id: 'ledgora:edit-recipient',
  name: 'EditRecipient',
  component: lazyScreen(() => import('./EditRecipientScreen').then((m) => m.EditRecipientScreen)),
  navigationType: 'screen',
  options: { gestureEnabled: false },
  path: 'settings/recipients/:recipientId/edit',
  linkable: false,
  title: { en: 'Edit recipient' },
});
