import type { RouteMetadata } from '#core/navigation';

export const nowMetadata: RouteMetadata = {
  search: {
    description:
      'Home tab — account balance, recent activity, and a feed of contextual cards (pending payouts, upcoming transfers, prompts). Default landing tab after sign-in.',
    terms: ['now', 'home', 'overview', 'balance', 'main', 'dashboard'],
    tasks: [
      'see my balance',
      'open Ledgora home',
      'check recent activity',
      'go to the main screen',
    ],
    category: 'home',
  },
};
