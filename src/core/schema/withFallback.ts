/**
 * Turns a table of enum values, such as statuses and reasons, into a function with a default. The
 * servers may send values that this version of the app doesn't know.
 */
export const withFallback =
  <const Value, const Fallback>(
    table: { readonly [word: string]: Value | undefined },
    fallback: Fallback,
  ) =>
  (word: string | null | undefined): Value | Fallback =>
    (word ? table[word] : undefined) ?? fallback;
