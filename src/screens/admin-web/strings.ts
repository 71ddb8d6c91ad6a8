import { defineStrings } from '@ledgora/i18n';

export const mobileBridgeHeaderStrings = defineStrings('useMobileBridgeHeaders_gf8i01', {
  back: 'Back',
  cancel: 'Cancel',
  close: 'Close',
  save: 'Save',
});

export const adminWebViewStrings = defineStrings('AdminWebView_q4d7mz', {
  downloadFailed: "Couldn't download the file",
});

export const errorComponentStrings = defineStrings('ErrorComponent_eji0q2', {
  ErrorComponent: {
    title: 'Something went wrong',
    message: 'Please try again. If the issue persists, please contact support.',
    tryAgain: 'Try again',
  },
});
