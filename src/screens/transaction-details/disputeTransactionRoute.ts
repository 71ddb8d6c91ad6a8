import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

/** The outcome of the dispute page. A user who leaves the page early returns no result. */
export type DisputeTransactionResult =
  | { status: 'complete' }
  /** The dispute failed, but the card has been replaced. */
  | { status: 'disputeFailed'; replacementCardLast4?: string }
  /** The dispute has been submitted, but the card wasn't replaced. */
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
    import('./DisputeTransactionScreen').then((m) => m.DisputeTransactionScreen),
  ),
  options: { presentation: 'fullScreenModal', gestureEnabled: false },
  navigationType: 'modal',
  presentationStyle: 'webView',
  path: 'accounts/:bankAccountId/transactions/:transactionId/dispute',
  linkable: false,
  title: { en: 'Dispute transaction' },
});
