/** The balance of one day of UTC, "YYYY-MM-DD". */
export interface BarPoint {
  date: string;
  amount: number;
}

export interface BarSlot {
  date: string;
  /** Absent if the bank has no balance for this day. */
  amount?: number;
  /** Whether the day of the month is shown below the bar. */
  hasLabel: boolean;
}

const DAY_MS = 86_400_000;
/** The slot of the first label, counted from the last day. */
const LABEL_START = 2;
const LABEL_INTERVAL = 5;

/**
 * One slot for each day, up to today or, if a new day has begun since then, up to the last point.
 */
export function barSlots(points: readonly BarPoint[], dayCount: number, today: string): BarSlot[] {
  const amounts = new Map(points.map(({ date, amount }) => [date, amount]));
  const last = [...amounts.keys(), today].reduce((a, b) => (a > b ? a : b));
  return Array.from({ length: dayCount }, (_, index) => {
    const daysAgo = dayCount - 1 - index;
    const date = new Date(Date.parse(last) - daysAgo * DAY_MS).toISOString().slice(0, 10);
    const hasLabel = daysAgo >= LABEL_START && (daysAgo - LABEL_START) % LABEL_INTERVAL === 0;
    return { date, amount: amounts.get(date), hasLabel };
  });
}
