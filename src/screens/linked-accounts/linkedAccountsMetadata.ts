import type { RouteMetadata } from '#core/navigation';

export const linkedAccountsMetadata: RouteMetadata = {
  search: {
    description:
      'Settings list of the bank accounts at other banks that are linked to the business, with swipe-to-delete to unlink them.',
    terms: ['linked accounts', 'external accounts', 'bank account', 'unlink', 'plaid'],
    tasks: ['see linked accounts', 'link a bank account', 'remove a linked account'],
    category: 'money-movement',
  },
};
