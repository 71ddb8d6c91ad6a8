import { defineStrings } from '@ledgora/i18n';

export const legalTexts = {
  Legal: {
    MoveMoney: {
      sendButton: 'Send',
      authorization:
        'By selecting "{sendButton}" you authorize Vendrix to initiate this one-time electronic debit from your account. This authorization may not be cancelled once confirmed.',
    },
    CardDetails: {
      disclaimer:
        'Cards are issued by Vendrix’s banking partner under license from the card network and may be used wherever its cards are accepted.',
    },
    Settings: {
      copyright: '© {year} Vendrix. All rights reserved.',
      disclaimer:
        'Vendrix is a technology company, not a bank: its banking partners move the money and hold the funds.',
    },
  },
};

export const legalStrings = defineStrings('LegalTranslations_63ohig', legalTexts);
