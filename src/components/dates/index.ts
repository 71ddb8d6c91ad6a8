export { isDateTodayOrPast, isPastExpectedArrival, parseLocalDate } from './localDate';
