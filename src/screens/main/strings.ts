import { defineStrings } from '@ledgora/i18n';

export const mainStrings = defineStrings('AccountGate_4k1wzt', {
  AccountGate: {
    accessAccount: {
      title: 'Your store needs attention',
      description: 'Choose a plan for it to use banking again.',
      action: 'Choose a plan',
    },
    authorizationError: {
      title: 'You don’t have access to banking',
      description: 'Ask the store owner to give you permission, or switch to another store.',
    },
    completeOnboarding: {
      title: 'Finish setting up banking',
      description:
        'A few details about your business are still missing. You can add them in the Vendrix admin.',
      action: 'Continue in the admin',
    },
    closed: {
      title: 'Banking is closed',
      description: 'This business no longer has accounts at Ledgora.',
    },
    logOut: 'Log out',
  },
  TabBar: {
    timeline: 'Timeline',
    now: 'Now',
    wallet: 'Wallet',
    moveMoney: 'Move money',
    kivaro: 'Ask Kivaro',
  },
});
