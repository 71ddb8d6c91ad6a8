export const DAY_MS = 24 * 60 * 60 * 1000;

/** "2026-12-20", the day in UTC. */
export const dayOf = (date: Date) => date.toISOString().slice(0, 10);
/** "2026-12-20T09:15:02Z" */
export const momentOf = (date: Date) => `${date.toISOString().slice(0, 19)}Z`;
export const daysFromNow = (days: number) => new Date(Date.now() + days * DAY_MS);

const weekdays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;

/**
 * A day in the sample books. Sums vary by the calendar's date, not by the distance from today: what
 * happened on a Tuesday stays as it was on Wednesday.
 */
export class Day {
  readonly #start: number;
  #chance: number;

  constructor(readonly ago: number) {
    this.#start = Math.floor(Date.now() / DAY_MS - ago) * DAY_MS;
    this.#chance = this.#start / DAY_MS;
  }

  readonly isOn = (...names: (typeof weekdays)[number][]) =>
    names.some((name) => weekdays[new Date(this.#start).getUTCDay()] === name);

  /** The day of the month. */
  get date() {
    return new Date(this.#start).getUTCDate();
  }

  get isInEvenWeek() {
    return Math.floor((this.#start / DAY_MS + 3) / 7) % 2 === 0;
  }

  /** An hour of the day in UTC. Today's hours all lie between midnight and now. */
  at(hour: number): Date {
    const length = this.ago === 0 ? Date.now() - this.#start : DAY_MS;
    return new Date(this.#start + ((hour + this.#next()) / 25) * length);
  }

  /** A sum near the given one, as bills are from one time to the next. */
  about(cents: number, spread = 0.15): number {
    return Math.round(cents * (1 + spread * (2 * this.#next() - 1)));
  }

  /** Between 0 and 1, by chance; the same on every run. */
  #next(): number {
    this.#chance += 0x6d2b79f5;
    let bits = Math.imul(this.#chance ^ (this.#chance >>> 15), this.#chance | 1);
    bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
    return ((bits ^ (bits >>> 14)) >>> 0) / 2 ** 32;
  }
}

/** The days up to today, oldest first. */
export const lastDays = (count: number) =>
  Array.from({ length: count }, (_, index) => new Day(count - 1 - index));

/** The last moment of the month that lies so many months ahead. */
export function endOfMonth(monthsAhead: number) {
  const now = new Date();
  return new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + monthsAhead + 1, 1) - 1);
}
