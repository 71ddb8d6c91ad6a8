import { defineStrings } from '@ledgora/i18n';

export const navigatorStrings = defineStrings('ValtrioNavigator_p8x2ra', {
  NotCapable: {
    title: 'This page isn’t available',
    description: 'Your business or this phone can’t use it right now.',
    back: 'Back',
  },
});
