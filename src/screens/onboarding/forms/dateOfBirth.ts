/** The format in which a date of birth is typed and shown. */
export const DATE_OF_BIRTH_FORMAT = 'YYYY-MM-DD';

/** Inserts the dashes while the user types. */
export function formatDateOfBirth(text: string): string {
  const digits = text.replace(/[^0-9]/g, '').slice(0, 8);
  return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6)].filter(Boolean).join('-');
}

/** The date at midnight in the phone's time zone; undefined if there is no such day. */
export function parseDateOfBirth(text: string): Date | undefined {
  const [, ...parts] = /^([0-9]{4})[-/]?([0-9]{2})[-/]?([0-9]{2})$/.exec(text.trim()) ?? [];
  const [year = 0, month = 0, day = 0] = parts.map(Number);
  // `Date` reads the years 0 to 99 as 1900 to 1999.
  if (year < 100) return undefined;
  const date = new Date(year, month - 1, day);
  // `Date` turns 31 April into 1 May.
  return date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

/**
 * The difference in years, and whether this year's birthday is over (positive), today (0) or still
 * to come.
 */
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

/** True from the day after the birthday. */
export function isOlderThanAge(birth: Date, age: number, today = new Date()): boolean {
  const { years, daysSinceBirthday } = compare(birth, today);
  return years > age || (years === age && daysSinceBirthday > 0);
}
