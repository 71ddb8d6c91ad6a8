export enum DateStyle {
  Long = 'Long',
  Short = 'Short',
  Humanize = 'Humanize',
  Time = 'Time',
  DateTime = 'DateTime',
}

/** What each style shows of a date. */
export const dateStyle: Record<DateStyle, Intl.DateTimeFormatOptions> = {
  [DateStyle.Long]: { weekday: 'long', month: 'long', day: '2-digit', year: 'numeric' },
  [DateStyle.Short]: { month: 'short', day: 'numeric', year: 'numeric' },
  [DateStyle.Humanize]: { month: 'long', day: 'numeric', year: 'numeric' },
  [DateStyle.Time]: { hour: '2-digit', minute: '2-digit' },
  [DateStyle.DateTime]: {
    month: 'short',
    day: 'numeric',
    year: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
  },
};
