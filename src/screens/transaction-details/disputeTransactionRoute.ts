import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

/** How the page of the admin ended; leaving it before that gives no result. */
export type DisputeTransactionResult =
  | { status: 'complete' }
  /** The card has been replaced all the same. */
  | { status: 'disputeFailed'; replacementCardLast4?: string }
  /** The dispute has been submitted all the same. */
  | { status: 'cardReplacementFailed' };

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      DisputeTransaction: { bankAccountId: string; transactionId: string };
    }
    interface RouteResults {
      DisputeTransaction: DisputeTransactionResult;
    }
  }
}

export const disputeTransactionRoute = defineRoute()({
  id: 'ledgora:dispute-transaction',
  name: 'DisputeTransaction',
  component: lazyScreen(() =>
    import('./DisputeTransactionScreen').then((m) => ({ default: m.DisputeTransactionScreen })),
  ),
  options: { presentation: 'fullScreenModal', gestureEnabled: false },
  navigationType: 'modal',
  presentationStyle: 'webView',
  path: 'accounts/:bankAccountId/transactions/:transactionId/dispute',
  linkable: false,
  title: { en: 'Dispute transaction' },
});
