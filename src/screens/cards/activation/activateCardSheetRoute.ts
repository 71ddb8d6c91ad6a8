import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ActivateCardSheet: { cardId: string };
    }
    interface RouteResults {
      ActivateCardSheet: { action: 'activate' };
    }
  }
}

export const activateCardSheetRoute = defineRoute()({
  id: 'ledgora:activate-card-sheet',
  name: 'ActivateCardSheet',
  component: lazyScreen(() =>
    import('./ActivateCardBottomSheetScreen').then((m) => m.ActivateCardBottomSheetScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  path: 'card/:cardId/activate-sheet',
  linkable: false,
  title: { en: 'Activate card' },
});
