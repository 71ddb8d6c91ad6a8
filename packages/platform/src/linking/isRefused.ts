/** These schemes run code, or open files and parts of apps that should stay private. */
const refused = [
  'javascript:',
  'data:',
  'vbscript:',
  'blob:',
  'file:',
  'content:',
  'intent:',
  'about:',
];

/** Whether an address is invalid or too dangerous to be opened at all. */
export const isRefused = (url: string) =>
  !URL.canParse(url) || refused.includes(new URL(url).protocol);
