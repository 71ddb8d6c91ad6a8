import { defineStrings } from '@ledgora/i18n';

export const linkedAccountsStrings = defineStrings('LinkedAccountsScreen_c4zq7n', {
  title: 'Linked accounts',
  back: 'Back',
  link: 'Link account',
  delete: 'Delete {name}',
  deleted: 'Deleted',
  deleteError: 'There was a problem deleting the account. Please try again.',
  description: 'Link accounts at other banks to move money between them and Ledgora',
});
