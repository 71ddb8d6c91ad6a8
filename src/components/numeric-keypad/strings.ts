import { defineStrings } from '@ledgora/i18n';

export const numericKeypadStrings = defineStrings('NumericKeypad_1yibbez', {
  NumericKeypad: {
    decimalAccessibilityLabel: 'Decimal point',
    deleteAccessibilityLabel: 'Delete',
  },
});
