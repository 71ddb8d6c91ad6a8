/** Compares versions number by number: 1.10 is newer than 1.9. */
export function isOlder(version: string, minimum: string): boolean {
  const parts = (text: string) => text.split('.').map((part) => Number.parseInt(part, 10) || 0);
  const own = parts(version);
  const needed = parts(minimum);
  for (let i = 0; i < Math.max(own.length, needed.length); i++) {
    const difference = (own[i] ?? 0) - (needed[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return false;
}
