/**
 * Makes each result once. The first `Intl` object of a kind costs milliseconds, and on a phone each use asks the system,
 * which a list of amounts would feel.
 */
export function kept<Settings extends unknown[], Result>(make: (...settings: Settings) => Result) {
  const results = new Map<string, Result>();
  return (...settings: Settings): Result => {
    const key = JSON.stringify(settings);
    let result = results.get(key);
    if (!result) results.set(key, (result = make(...settings)));
    return result;
  };
}

export const memoizedNumberFormatter = kept(
  (locale: string, options?: Intl.NumberFormatOptions) => new Intl.NumberFormat(locale, options),
);
export const graphemeSegmenter = kept(
  (locale: string) => new Intl.Segmenter(locale, { granularity: 'grapheme' }),
);
