import { linking } from '@ledgora/platform';
import { parseUrl } from '../addresses/adminUrls';

/** Ends a sign-in in the system's browser; no page has a say in that. */
const SIGN_IN_SCHEME = 'com.vendrix.ledgora:';

/** Hands an address that a page wants open to the system; rejects where no app takes it. */
export async function openForPage(url: string): Promise<void> {
  if (parseUrl(url)?.protocol === SIGN_IN_SCHEME) throw new Error('No page can end a sign-in.');
  await linking.openURL(url);
}
