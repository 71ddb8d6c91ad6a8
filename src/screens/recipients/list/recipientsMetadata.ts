import type { RouteMetadata } from '#core/navigation';

export const recipientsMetadata: RouteMetadata = {
  search: {
    description:
      'Settings list of saved transfer recipients (people or businesses) with swipe-to-delete to remove payees.',
    terms: ['recipients', 'saved recipients', 'payees', 'manage recipients', 'delete recipient'],
    tasks: ['see saved recipients', 'manage recipients', 'remove a recipient'],
    category: 'money-movement',
  },
};
