/**
 * A table of the servers' words, such as statuses and reasons, as a function. They send new words to
 * apps of today, so the table also says what any other word counts as.
 */
export const withFallback =
  <const Value, const Fallback>(
    table: { readonly [word: string]: Value | undefined },
    fallback: Fallback,
  ) =>
  (word: string | null | undefined): Value | Fallback =>
    (word ? table[word] : undefined) ?? fallback;
