/** Codes separated by white space, by what they have in common, as one record from code to value. */
export const byCode = <Value>(
  groups: readonly (readonly [Value, string])[],
): Record<string, Value> =>
  Object.fromEntries(
    groups.flatMap(([value, codes]) =>
      codes
        .trim()
        .split(/\s+/)
        .map((code) => [code, value]),
    ),
  );
