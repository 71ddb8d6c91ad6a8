import { lazyScreen } from '#components/lazy-screen';
import type { RecipientSelectionResult } from '#components/transfers';
import { defineRoute, getFormSheetContentStyle } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      SelectRecipientSheet: { selectedRecipientId?: string; selectedDeliveryMethodId?: string };
    }
    interface RouteResults {
      SelectRecipientSheet: RecipientSelectionResult;
    }
  }
}

export const selectRecipientSheetRoute = defineRoute()({
  id: 'ledgora:select-recipient-sheet',
  name: 'SelectRecipientSheet',
  component: lazyScreen(() =>
    import('./SelectRecipientSheetScreen').then((m) => ({ default: m.SelectRecipientSheetScreen })),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  options: (theme) => ({
    sheetAllowedDetents: [0.4, 1],
    sheetInitialDetentIndex: 0,
    contentStyle: getFormSheetContentStyle(theme),
  }),
  path: 'select/recipient',
  linkable: false,
  title: { en: 'Select recipient' },
});
