import { defineStrings } from '@ledgora/i18n';

export const fundaraContentStrings = defineStrings('FundaraContent_1w8wczv', {
  fundara: { lineBalance: 'Line balance', available: 'Available', draw: 'Draw' },
});

export const fundaraScreenStrings = defineStrings('FundaraScreen_1fzrhwx', {
  back: 'Back',
  fundaraPending: {
    applyingForUpTo: 'Applying for up to',
    applicationSubmitted: 'Application submitted',
    inReview: 'In review',
    reviewDuration: 'Takes 1-4 business days',
    accountReady: 'Account ready',
  },
});
