import { memoizedGetDateTimeFormat } from './formatDate';

type Token = [
  type: Intl.DateTimeFormatPartTypes,
  options: Intl.DateTimeFormatOptions,
  transform?: (value: string) => string,
];

const numericFromTwoDigit = (value: string) => (/^0.$/.test(value) ? value.slice(1) : value);
const twoDigitFromNumeric = (value: string) => (value.length === 1 ? `0${value}` : value);
const lowercase = (value: string) => value.toLowerCase();
const dayPeriod = { hour: '2-digit', minute: '2-digit', second: '2-digit', hour12: true } as const;

/** In the order in which they are tried: a longer token before those that it begins with. */
const tokens: Record<string, Token> = {
  YYYY: ['year', { year: 'numeric' }],
  YY: ['year', { year: '2-digit' }],
  MMMM: ['month', { month: 'long' }],
  MMM: ['month', { month: 'short' }],
  MM: ['month', { month: '2-digit' }],
  M: ['month', { month: 'numeric' }],
  DD: ['day', { day: '2-digit' }],
  D: ['day', { day: 'numeric' }],
  // With `hour12: false` some phones would write midnight as 24.
  HH: ['hour', { hour: '2-digit', hourCycle: 'h23' }],
  H: ['hour', { hour: 'numeric', hourCycle: 'h23' }, numericFromTwoDigit],
  hh: ['hour', { hour: '2-digit', hour12: true }],
  h: ['hour', { hour: 'numeric', hour12: true }],
  mm: ['minute', { minute: '2-digit' }, twoDigitFromNumeric],
  m: ['minute', { minute: 'numeric' }],
  ss: ['second', { second: '2-digit' }, twoDigitFromNumeric],
  s: ['second', { second: 'numeric' }],
  A: ['dayPeriod', dayPeriod],
  a: ['dayPeriod', dayPeriod, lowercase],
  dddd: ['weekday', { weekday: 'long' }],
  ddd: ['weekday', { weekday: 'short' }],
};
const anyToken = new RegExp(Object.keys(tokens).join('|'), 'g');

/** Fills a pattern such as "YYYY-MM-DD HH:mm". Every letter that is a token is replaced. */
export function format(
  instant: Date | number,
  pattern: string,
  timeZone?: string,
  locale?: string,
): string {
  const resolved = memoizedGetDateTimeFormat(locale, { timeZone }).resolvedOptions();
  return pattern.replace(anyToken, (name) => {
    const [type, options, transform] = tokens[name] as Token;
    const value = memoizedGetDateTimeFormat(resolved.locale, {
      timeZone: resolved.timeZone,
      ...options,
    })
      .formatToParts(instant)
      .find((part) => part.type === type)?.value;
    return value === undefined ? '' : (transform?.(value) ?? value);
  });
}
