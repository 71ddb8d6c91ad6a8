import { isRefused } from '@ledgora/platform';

/** Links with these schemes would open this app again. */
const ownSchemes = ['com.vendrix.banking:', 'com.vendrix.ledgora:'];

/** Whether the system may open an address that came from a page or a server. */
export const isOpenable = (url: string) =>
  !isRefused(url) && !ownSchemes.includes(new URL(url).protocol);
