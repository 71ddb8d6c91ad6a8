import { defineStrings } from '@ledgora/i18n';

export const searchBarStrings = defineStrings('SearchBar_znzvan', {
  Cancel: 'Cancel',
  Search: { placeholder: 'Search', clear: 'Clear' },
});
