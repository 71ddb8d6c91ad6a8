import type { RouteMetadata } from '#core/navigation';

export const transferLimitsMetadata: RouteMetadata = {
  search: {
    description:
      "Read-only view of the merchant's daily Ledgora transfer limit with a progress indicator showing how much of the limit has been used.",
    terms: ['transfer limits', 'daily limit', 'send limit', 'outbound limit'],
    tasks: ['see transfer limits', 'check daily transfer limit', 'check remaining transfer amount'],
    category: 'money-movement',
  },
};
