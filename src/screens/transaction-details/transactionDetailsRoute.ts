import { lazyScreen } from '#components/lazy-screen';
import { defineRoute, getFormSheetContentStyle } from '#core/navigation';
import { sheetDetents } from './sheetDetents';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TransactionDetails: {
        bankAccountId: string;
        /** The transaction's ID, or its global ID from a notification. */
        transactionId: string;
        /** The kind of transaction, for the title while it loads. */
        displayTypeKey?: string;
      };
    }
  }
}

export const transactionDetailsRoute = defineRoute()({
  id: 'ledgora:transaction-details',
  name: 'TransactionDetails',
  component: lazyScreen(() =>
    import('./TransactionDetailsScreen').then((m) => m.TransactionDetailsScreen),
  ),
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  options: (theme) => ({
    sheetAllowedDetents: sheetDetents,
    sheetInitialDetentIndex: 0,
    contentStyle: getFormSheetContentStyle(theme),
  }),
  path: 'accounts/:bankAccountId/transactions/:transactionId',
  params: [
    {
      name: 'bankAccountId',
      type: 'id',
      description: 'BankAccount.id for the Ledgora bank account that owns the transaction.',
      examples: ['7242025'],
    },
    {
      name: 'transactionId',
      type: 'opaque',
      maxLength: 256,
      pattern: '[A-Za-z0-9_-]+={0,2}',
      reason: 'Base64url-encoded relay node id; opaque to the client, decoded server-side.',
      description: 'TransactionV3.id for the transaction to display.',
      examples: ['Z2lkOi8vYmFua2luZy9MZWRnZXI6OkZpbmFuY2lhbFRyYW5zYWN0aW9uLzEzMjk2NTE5NA'],
    },
  ],
  title: { en: 'Transaction details' },
  metadata: () => import('./transactionDetailsMetadata').then((m) => m.transactionDetailsMetadata),
});
