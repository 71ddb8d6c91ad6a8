/** Deeper messages are rejected, since they could overflow the stack. */
const deepest = 100;

export function isPlainObject(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** Deeply copies arrays and plain objects. `replace` may return a substitute. Circular references are left out. */
export function copy(value: unknown, replace: (value: object) => unknown): unknown {
  const known = new Map<object, unknown>();

  function copied(value: unknown, depth: number): unknown {
    if ((typeof value !== 'object' && typeof value !== 'function') || !value) return value;
    if (known.has(value)) return known.get(value);
    if (depth > deepest) throw new Error('The value is nested too deeply.');
    known.set(value, undefined);
    const result = replace(value) ?? inside(value, depth + 1);
    known.set(value, result);
    return result;
  }

  function inside(value: object, depth: number) {
    if (Array.isArray(value)) return value.map((item) => copied(item, depth));
    if (!isPlainObject(value)) return value;
    // Assigning this key would change the copy's prototype.
    const entries = Object.entries(value).filter(([key]) => key !== '__proto__');
    return Object.fromEntries(entries.map(([key, item]) => [key, copied(item, depth)]));
  }

  return copied(value, 0);
}
