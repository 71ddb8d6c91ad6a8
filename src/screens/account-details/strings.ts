import { defineStrings } from '@ledgora/i18n';

export const accountDetailsStrings = defineStrings('AccountDetails_m3xw8d', {
  title: 'Account details',
  close: 'Close',
  account: 'Account',
  noAccounts: 'None of your accounts has a number yet',
  accountNumber: 'Account number',
  routingNumber: 'Routing number',
  copyAccountNumber: 'Copy account number {number}',
  copyRoutingNumber: 'Copy routing number {number}',
  copied: 'Copied',
  copyError: "Couldn't copy",
  showNumbers: 'Show numbers',
  letter: 'Verification letter',
  letterError: "Couldn't load the letter. Please try again.",
  letterUnreadable: "This letter can't be shown",
  share: 'Share',
  back: 'Back',
});
