import type { RouteMetadata } from '#core/navigation';

export const settingsInfoMetadata: RouteMetadata = {
  search: {
    description:
      'Lists Ledgora legal agreements (terms, account, card, earnings rate), open-source attributions, and the current app build version.',
    terms: [
      'about',
      'legal',
      'terms of service',
      'account agreement',
      'card agreement',
      'open source',
      'app version',
    ],
    tasks: [
      'see app version',
      'read terms of service',
      'open account agreement',
      'open card agreement',
      'view earnings rate terms',
      'view open source attributions',
    ],
    category: 'settings',
  },
};
