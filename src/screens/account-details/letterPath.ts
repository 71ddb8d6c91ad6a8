import { files, uuid } from '@ledgora/platform';

/**
 * The path of the latest letter. Letters contain full account numbers, and an app with which the user has shared one
 * can still read its path. So each letter has a path of its own, and only the latest is kept.
 */
let latest = '';

export const letterPath = () => latest;
export const newLetterPath = () => `${files.folder}account-verification-letter-${uuid()}.pdf`;

/** Deletes the letter before this one. Without a path no letter is kept. */
export async function keepLetter(path = '') {
  const former = latest;
  latest = path;
  if (former) await files.unlink(former);
}
