import { defineStrings } from '@ledgora/i18n';

export const networkErrorStrings = defineStrings('NetworkError_144fyuy', {
  networkError: {
    title: "Couldn't connect",
    description:
      'There was an error loading from the network.\nCheck your connection and try again.',
    retryButton: 'Retry',
  },
  genericError: {
    title: 'Unable to load content',
    description: "There's a technical problem that has prevented this page from loading.",
    retryButton: 'Retry',
  },
});
