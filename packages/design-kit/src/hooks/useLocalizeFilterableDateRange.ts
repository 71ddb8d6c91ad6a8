import { DateStyle, useI18n } from '@ledgora/i18n';
import { useCallback } from 'react';

/** The first and the last day of a date filter. Either may be missing. */
export interface FilterableDateRange {
  from?: Date;
  until?: Date;
}

/**
 * Returns a function that formats such a range in the user's language: "Mar 1, 2026 – Mar 31,
 * 2026".
 */
export function useLocalizeFilterableDateRange() {
  const [i18n] = useI18n();
  return useCallback(
    ({ from, until }: FilterableDateRange) => {
      const [first, last] = [from, until].map((day) =>
        day ? i18n.formatDate(day, { style: DateStyle.Short }) : '',
      );
      return first === last ? (first ?? '') : `${first} – ${last}`.trim();
    },
    [i18n],
  );
}
