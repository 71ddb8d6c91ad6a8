export { formatDay, formatShortDate } from './formatDay';
export { isDateTodayOrPast, isPastExpectedArrival, parseLocalDate } from './localDate';
