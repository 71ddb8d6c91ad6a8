/** Makes each Intl object once: the first of a kind costs milliseconds, each use microseconds. */
function kept<Settings extends unknown[], Format>(make: (...settings: Settings) => Format) {
  const formats = new Map<string, Format>();
  return (...settings: Settings): Format => {
    const key = JSON.stringify(settings);
    let format = formats.get(key);
    if (!format) formats.set(key, (format = make(...settings)));
    return format;
  };
}

export const memoizedNumberFormatter = kept(
  (locale: string, options?: Intl.NumberFormatOptions) => new Intl.NumberFormat(locale, options),
);
export const graphemeSegmenter = kept(
  (locale: string) => new Intl.Segmenter(locale, { granularity: 'grapheme' }),
);
