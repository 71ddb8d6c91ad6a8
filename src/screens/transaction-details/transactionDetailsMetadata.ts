import type { RouteMetadata } from '#core/navigation';

export const transactionDetailsMetadata: RouteMetadata = {
  search: {
    description:
      'Detail view for a single transaction, including amount, status, account route, receipt, dispute, and linked transaction details.',
    terms: ['transaction details', 'transaction', 'receipt', 'purchase details', 'payment details'],
    tasks: ['view a transaction', 'open transaction details', 'check transaction status'],
    category: 'transactions',
  },
};
