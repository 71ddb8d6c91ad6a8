import { defineStrings } from '@ledgora/i18n';

export const pinDisplayStrings = defineStrings('PinDisplay_1gxszgr', {
  PinDisplay: {
    showPin: 'Show PIN',
    hidePin: 'Hide PIN',
    cellLabel: 'Digit {number} of {count}',
  },
});
