/** These run code, or reach files and parts of apps that are closed to others. */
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

/** Whether the system must never be given this address, whoever wants it open. */
export const isRefused = (url: string) =>
  !URL.canParse(url) || refused.includes(new URL(url).protocol);
