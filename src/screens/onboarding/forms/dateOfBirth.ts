/** How a date of birth is typed and shown. */
export const DATE_OF_BIRTH_FORMAT = 'YYYY-MM-DD';

/** Puts the dashes into what is being typed. */
export function formatDateOfBirth(text: string): string {
  const digits = text.replace(/[^0-9]/g, '').slice(0, 8);
  return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)].filter(Boolean).join('-');
}

/** The day that the text names, in the phone's own time, or nothing when there is no such day. */
export function parseDateOfBirth(text: string): Date | undefined {
  const [, ...parts] = /^([0-9]{4})[-/]?([0-9]{2})[-/]?([0-9]{2})$/.exec(text.trim()) ?? [];
  const [year = 0, month = 0, day = 0] = parts.map(Number);
  // `Date` takes these for years of the last century.
  if (year < 100) return undefined;
  const date = new Date(year, month - 1, day);
  // The 31st of April has become the 1st of May.
  return date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

/** How many years lie between the two, and whether this year's birthday is still to come, or today. */
function compare(birth: Date, today: Date) {
  const years = today.getFullYear() - birth.getFullYear();
  const daysSinceBirthday =
    100 * (today.getMonth() - birth.getMonth()) + today.getDate() - birth.getDate();
  return { years, daysSinceBirthday };
}

export function isAtLeastAge(birth: Date, age: number, today = new Date()): boolean {
  const { years, daysSinceBirthday } = compare(birth, today);
  return years > age || (years === age && daysSinceBirthday >= 0);
}

/** True from the day after the birthday on. */
export function isOlderThanAge(birth: Date, age: number, today = new Date()): boolean {
  const { years, daysSinceBirthday } = compare(birth, today);
  return years > age || (years === age && daysSinceBirthday > 0);
}
