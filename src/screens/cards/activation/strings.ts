import { defineStrings } from '@ledgora/i18n';

export const activationStrings = defineStrings('useActivateCard_h6t2wq', {
  verifyError: "The digits entered don't match your card",
  verifyFailedTryAgain: "We couldn't verify your card right now. Please try again.",
  pinMismatch: "The PINs don't match. Try again",
  activateFailedTryAgain: 'Card activation failed, please try again.',
  activatedSuccess: 'Your card has been activated and is ready to use',
});

export const activateCardScreenStrings = defineStrings('ActivateCardScreen_p9d4kx', {
  last4HeaderTitle: 'Verify your card',
  setHeaderTitle: 'Set PIN',
  confirmHeaderTitle: 'Confirm PIN',
  close: 'Close',
  back: 'Back',
  last4Title: 'Enter the last four digits\nof your new card',
  setTitle: 'Enter a 4-digit PIN\nfor this card',
  confirmTitle: 'Re-enter your PIN\none more time',
  continueButton: 'Continue',
  verifyingButton: 'Verifying',
  processingButton: 'Verifying',
});

export const activateCardSheetStrings = defineStrings('ActivateCardBottomSheetScreen_c3v8nm', {
  dismissButton: 'Close',
  physicalCard: 'Physical card',
  virtualCard: 'Virtual card',
});

export const activateCardContentStrings = defineStrings('ActivateCardContent_r7k1fz', {
  activateButton: 'Activate',
  carrier: {
    dhl: 'DHL',
    fedex: 'FedEx',
    royalMail: 'Royal Mail',
    usps: 'USPS',
  },
  deliveryBanner: {
    beforeArrival: 'Your card is expected to arrive at {address} by {date} via {carrier}.',
    pastArrival:
      "Your card was expected to arrive at {address} by {date} via {carrier}. If you haven't received it, request a new card.",
    notDelivered: "Your card couldn't be delivered. Request a new card.",
    replacementBeforeArrival:
      'This is a replacement for card ·· {last4} and is expected to arrive at {address} by {date} via {carrier}.',
  },
  reorderButton: 'Reorder card',
  trackShipment: 'Track shipment',
  trackShipmentWithCarrier: 'Track via {carrier}',
});
