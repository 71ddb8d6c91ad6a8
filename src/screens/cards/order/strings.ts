import { defineStrings } from '@ledgora/i18n';

export const orderCardStrings = defineStrings('OrderCardScreen_m1s6xe', {
  OrderCardScreen: {
    title: 'Physical card',
    close: 'Close',
    shipToLabel: 'Ship to ',
    shipCard: 'Ship card',
    ordering: 'Ordering card',
    editAddress: 'Edit address',
    shipsTo: 'Ships to {address}',
    ordered: 'Your physical card is ordered',
    orderErrorTitle: 'Something went wrong',
    orderErrorBody: "We couldn't order your physical card. Try again or come back later.",
    orderErrorDismiss: 'OK',
  },
  ShippingAddressForm: {
    title: 'Shipping address',
    close: 'Close',
    saveAddress: 'Save',
  },
});
