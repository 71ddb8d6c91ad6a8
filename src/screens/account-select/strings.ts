import { defineStrings } from '@ledgora/i18n';

export const accountSelectStrings = defineStrings('AccountSelectSheet_t7qk2v', {
  selectAccount: 'Select account',
  selectDestination: 'Select destination',
  close: 'Close',
  noAccounts: 'There is no account to choose from',
  connect: 'Connect a bank account',
  loading: 'Loading',
  connecting: 'Connecting account',
  connectError: 'We are unable to connect external accounts at the moment. Please try again later.',
  ok: 'OK',
});
