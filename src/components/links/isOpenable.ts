import { isRefused } from '@ledgora/platform';

/** Links with these schemes would open this app again. */
const ownSchemes = ['com.vendrix.banking:', 'com.vendrix.ledgora:'];

/** Whether an address that came from a page or a server may be handed to the system. */
export const isOpenable = (url: string) =>
  !isRefused(url) && !ownSchemes.includes(new URL(url).protocol);
