import { defineStrings } from '@ledgora/i18n';

export const accountStrings = defineStrings('useBankAccountDisplayName_wuj9xy', {
  primaryAccountNickname: 'Main',
});
