import { defineStrings } from '@ledgora/i18n';

export const withdrawStrings = defineStrings('FundaraWithdrawSheetScreen_3612pl', {
  FundaraWithdraw: {
    title: 'Draw',
    close: 'Close draw request form',
    back: 'Back',
    availableAmount: '{amount} available',
    availableAmountValidation: 'Request up to {amount}',
    minimumAmountValidation: 'Request at least {amount}',
    amountAccessibilityLabel: 'Draw amount',
    depositTo: 'Deposit to {accountName}',
    destinationName: { ledgora: 'Ledgora', account: 'account' },
    destinationListAccountName: 'Account',
    selectDestination: 'Add to',
    closeDestinationSelection: 'Close destination selection',
    destinationAccessibilityPrefix: 'Destination account',
    unavailableError: 'Fundara Line draw is unavailable right now.',
    loadingError: 'Fundara Line draw could not load right now.',
    continue: 'Continue',
    reviewTitle: 'Review',
    monthlyFee: 'Monthly fee · {rate} / mo.',
    drawDate: 'Draw, {date}',
    legalPrefix: 'By selecting “Submit”, you are withdrawing funds subject to the',
    agreementLink: 'Fundara Account Agreement',
    submit: 'Submit',
    submitError: 'Fundara Line draw could not be submitted right now.',
    dismissSubmittedSheet: 'Dismiss draw submitted confirmation',
    submittedTitle: 'Draw submitted',
    submittedDescription:
      'Your draw is now pending approval. If approved, it will arrive within 2 business days.',
    drawDetails: 'Draw details',
  },
});

export const drawFailureStrings = defineStrings('useCreateDraw_d4w8ru', {
  title: 'Something went wrong',
  dismiss: 'OK',
  unclear:
    'Your draw may still have gone through. Look at your draws before you request another one.',
});
