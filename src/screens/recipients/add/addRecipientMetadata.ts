import type { RouteMetadata } from '#core/navigation';

export const addRecipientMetadata: RouteMetadata = {
  search: {
    description:
      'Full-screen modal flow to add a new recipient (person or business) to send money to.',
    terms: ['add recipient', 'new recipient', 'add payee', 'create recipient'],
    tasks: ['add a recipient', 'save a new payee', 'create a new recipient'],
    category: 'money-movement',
  },
};
