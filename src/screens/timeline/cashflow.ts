import type { GetCashflowTimelineChartQuery } from '#api';
import { type DateValue, toUTCDateKey } from '#screens/transactions';

type Point = NonNullable<
  NonNullable<GetCashflowTimelineChartQuery['business']>['balanceGraph']
>['points'][number];

/** The balance at the end of a day in UTC, "YYYY-MM-DD". */
export interface CashflowPoint {
  date: string;
  amount: Point['availableBalance'];
}

const formats = new Map<string, Intl.NumberFormat>();

/** In the bank's own format, independent of the app's language: "$1,234.50". */
export function formatChartAmount({ amount, currencyCode }: CashflowPoint['amount']): string {
  let format = formats.get(currencyCode);
  if (!format) {
    format = new Intl.NumberFormat('en-US', { style: 'currency', currency: currencyCode });
    formats.set(currencyCode, format);
  }
  return format.format(Number.parseFloat(amount));
}

/** Serializes the bars for the chart's view. */
export const serializeBarDataPoints = (points: readonly CashflowPoint[]): string =>
  JSON.stringify(
    points.map(({ date, amount }) => ({ date, amount: Number.parseFloat(amount.amount) })),
  );

/** Returns the requested day, or the latest one, and whether the chart reaches that far back. */
export function requestedDay(
  points: readonly CashflowPoint[],
  today: string,
  selectedDate?: DateValue,
) {
  const first = points[0]?.date;
  const last = points.at(-1)?.date;
  const latest = last && last < today ? last : today;
  const day = selectedDate === undefined ? latest : toUTCDateKey(selectedDate);
  return { day, isInRange: !!first && !!last && first <= day && day <= last };
}
