import type { RouteMetadata } from '#core/navigation';

export const timelineMetadata: RouteMetadata = {
  search: {
    description:
      'Chronological list of all Ledgora transactions with search and filtering. One of three primary tabs.',
    terms: ['timeline', 'transactions', 'activity', 'history', 'feed'],
    tasks: [
      'see all transactions',
      'search transactions',
      'view transaction history',
      'find a specific transaction',
    ],
    category: 'transactions',
  },
};
