import type { RouteMetadata } from '#core/navigation';

export const switchDestinationSheetMetadata: RouteMetadata = {
  search: {
    description:
      'Allows for switching the active Ledgora destination (bank account view) without leaving the current screen.',
    terms: ['switch destination', 'change account', 'switch view', 'switch store', 'change store'],
    tasks: ['switch active destination', 'change which account I am viewing'],
    category: 'account',
  },
};
