/** Of one word its first two letters, of several the first letters of the first and the last. */
export function formatInitials(name: string): string {
  const trimmed = name.trim();
  const words = trimmed.split(/\s+/);
  const initials =
    words.length > 1
      ? (words.at(0)?.charAt(0) ?? '') + (words.at(-1)?.charAt(0) ?? '')
      : trimmed.slice(0, 2);
  return initials.toUpperCase();
}
