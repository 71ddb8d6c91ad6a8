import { defineStrings } from '@ledgora/i18n';

export const optionStrings = defineStrings('Option.android_v74rxj', {
  Aurelin: {
    Option: {
      chevronAccessibilityLabel: '{label} chevron',
      selectAllAccessibilityLabel: 'Select all in {label}',
      deselectAllAccessibilityLabel: 'Deselect all in {label}',
    },
  },
});
