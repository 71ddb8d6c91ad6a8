import { files } from '@ledgora/platform';

/** Each letter takes the place of the one before: they hold full account numbers. */
export const LETTER_PATH = `${files.folder}account-verification-letter.pdf`;
