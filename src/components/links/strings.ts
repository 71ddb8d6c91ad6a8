import { defineStrings } from '@ledgora/i18n';

export const linkStrings = defineStrings('useLinking_n72ve6', {
  errorOpeningLink: "Couldn't open this link",
  copyUrl: 'Copy URL',
  urlCopied: 'Link copied',
});
