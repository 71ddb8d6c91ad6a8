/** These run code, read the phone's files, or come back into this app from outside. */
const refused = new Set([
  'javascript:',
  'data:',
  'vbscript:',
  'blob:',
  'file:',
  'content:',
  'intent:',
  'about:',
  'com.vendrix.banking:',
  'com.vendrix.ledgora:',
]);

/** Whether an address that came from a page or a server may be handed to the system. */
export const isOpenable = (url: string) => URL.canParse(url) && !refused.has(new URL(url).protocol);
