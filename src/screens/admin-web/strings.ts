import { defineStrings } from '@ledgora/i18n';

export const mobileBridgeHeaderStrings = defineStrings('useMobileBridgeHeaders_gf8i01', {
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  save: 'Save',
});
