const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/**
 * Beside errors, an answer has null for what the bank couldn't read. This returns the answer with the
 * parts that are known from before in their place.
 */
export function keepKnownParts<Part>(answer: Part, known: unknown): Part {
  const keep = (now: unknown, before: unknown): unknown => {
    if (now === null) return before ?? null;
    if (Array.isArray(now) && Array.isArray(before)) {
      const formerOf = (item: any) => before.find((other) => other?.id && other.id === item?.id);
      return now.map((item) => keep(item, formerOf(item)));
    }
    if (!isObject(now) || !isObject(before) || now.id !== before.id) return now;
    return Object.fromEntries(
      Object.entries(now).map(([name, value]) => [name, keep(value, before[name])]),
    );
  };
  return keep(answer, known) as Part;
}
