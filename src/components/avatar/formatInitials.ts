/** Spreads the text, since `charAt` and `slice` would cut an emoji in half. */
const firstOf = (word = '', count = 1) => [...word].slice(0, count).join('');

/** Of one word its first two letters, of several the first letters of the first and the last. */
export function formatInitials(name: string): string {
  const words = name.trim().split(/\s+/);
  const initials =
    words.length > 1 ? firstOf(words.at(0)) + firstOf(words.at(-1)) : firstOf(words[0], 2);
  return initials.toUpperCase();
}
