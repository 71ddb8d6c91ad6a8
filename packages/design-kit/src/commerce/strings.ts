import { defineStrings } from '@ledgora/i18n';

export const contactListItemStrings = defineStrings('ContactListItem_53qrwa', {
  ContactListItem: {
    orders: {
      one: '{count} order',
      other: '{count} orders',
    },
    spent: 'spent',
  },
});
