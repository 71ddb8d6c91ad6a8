import { defineStrings } from '@ledgora/i18n';

export const resetPinScreenStrings = defineStrings('ResetPinScreen_w2m5ht', {
  setHeaderTitle: 'Reset PIN',
  confirmHeaderTitle: 'Confirm PIN',
  close: 'Close',
  back: 'Back',
  setTitle: 'Choose a PIN',
  confirmTitle: 'Re-enter your PIN',
  continueButton: 'Continue',
  processingButton: 'Updating',
});

export const sendPinStrings = defineStrings('useSendPin_n4t7hk', {
  answerLost: 'Network error occurred. Check your connection and try again.',
});

export const resetPinStrings = defineStrings('useResetPin_b8x3qv', {
  pinMismatch: "The PINs don't match. Try again",
  resetFailedTryAgain: 'Resetting PIN failed, please try again.',
  pinUpdatedSuccess: 'Your PIN has been updated',
});
