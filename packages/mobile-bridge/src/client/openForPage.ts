import { linking, parseUrl } from '@ledgora/platform';

/** The redirect that ends a login in the system's browser. Pages must not be able to fake it. */
const SIGN_IN_SCHEME = 'com.vendrix.ledgora:';

/** Opens a page's link in another app; rejects if there is none for it. */
export async function openForPage(url: string): Promise<void> {
  if (parseUrl(url)?.protocol === SIGN_IN_SCHEME) throw new Error('No page can end a sign-in.');
  await linking.openURL(url);
}
