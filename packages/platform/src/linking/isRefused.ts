/** These run code, or reach what belongs to this app or another one. */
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

export const isRefused = (url: string) =>
  !URL.canParse(url) || refused.includes(new URL(url).protocol);
