import { lazyScreen } from '#components/lazy-screen';
import type { RecipientSelectionResult } from '#components/transfers';
import { defineRoute, halfSheet } from '#core/navigation';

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
  ...halfSheet,
  id: 'ledgora:select-recipient-sheet',
  name: 'SelectRecipientSheet',
  component: lazyScreen(() =>
    import('./SelectRecipientSheetScreen').then((m) => m.SelectRecipientSheetScreen),
  ),
  options: (theme) => ({ ...halfSheet.options(theme), sheetAllowedDetents: [0.4, 1] }),
  path: 'select/recipient',
  linkable: false,
  title: { en: 'Select recipient' },
});
