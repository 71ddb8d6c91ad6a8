import { isRefused } from '@ledgora/platform';

/** These come back into this app from outside. */
const ownSchemes = ['com.vendrix.banking:', 'com.vendrix.ledgora:'];

/** Whether an address that came from a page or a server may be handed to the system. */
export const isOpenable = (url: string) =>
  !isRefused(url) && !ownSchemes.includes(new URL(url).protocol);
