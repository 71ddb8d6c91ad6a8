/** Enough for any log entry. A logged screen event would otherwise contain the whole page. */
const MAX_VALUES = 20_000;
const MAX_DEPTH = 100;

/**
 * Converts any value to JSON text, errors included. A circular reference, a function or a property
 * that can't be read becomes a note in brackets.
 */
export function jsonText(value: unknown, indent?: number): string {
  let left = MAX_VALUES;

  function plain(value: unknown, around: readonly object[]): unknown {
    if (typeof value === 'function') return `[function ${value.name}]`;
    if (typeof value === 'bigint' || typeof value === 'symbol') return String(value);
    if (typeof value !== 'object' || value === null) return value;
    if (around.includes(value)) return '[circular]';
    if (left-- <= 0 || around.length >= MAX_DEPTH) return '[more]';

    const inside = [...around, value];
    if ('toJSON' in value && typeof value.toJSON === 'function')
      return plain(value.toJSON(''), inside);
    if (Array.isArray(value)) return value.map((item) => readable(() => item, inside));
    const result: Record<string, unknown> = {};
    if (value instanceof Error)
      for (const key of ['name', 'message', 'stack', 'cause'] as const)
        result[key] = readable(() => value[key], inside);
    for (const key of Object.keys(value))
      result[key] = readable(() => value[key as keyof typeof value], inside);
    return result;
  }

  function readable(read: () => unknown, around: readonly object[]): unknown {
    try {
      return plain(read(), around);
    } catch {
      return '[unreadable]';
    }
  }

  return (
    JSON.stringify(
      readable(() => value, []),
      undefined,
      indent,
    ) ?? 'null'
  );
}
