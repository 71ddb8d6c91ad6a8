import { defineStrings } from '@ledgora/i18n';

export const accountStrings = defineStrings('useBankAccountDisplayName_wuj9xy', {
  primaryAccountNickname: 'Main',
  unnamedAccount: 'Account',
});

/** What an account's page says, also in the pieces of it that other rooms draw. */
export const accountContentStrings = defineStrings('AccountContent_h5r2mq', {
  card: {
    replacementShipped: 'Replacement card on the way',
    replacementDelivered: 'Activate your replacement card',
  },
});
