import { defineStrings } from '@ledgora/i18n';

export const dismissButtonStrings = defineStrings('DismissButton_xpm8qf', {
  DismissButton: {
    accessibilityLabel: 'Dismiss',
  },
});
