import { defineStrings } from '@ledgora/i18n';

export const bannerStrings = defineStrings('Banner_1s9efkf', {
  Banner: {
    DismissButton: { accessibilityLabel: 'Dismiss' },
  },
});
