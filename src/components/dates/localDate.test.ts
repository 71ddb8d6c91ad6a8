import { deviceSimulator } from '@ledgora/platform';
import { isDateTodayOrPast, isPastExpectedArrival, parseLocalDate } from '.';

afterEach(() => deviceSimulator.reset());

// Clocks in New York go back on 1 November 2026: that day lasts 25 hours.
test.each([
  ['2026-10-31T23:59:59-04:00', false, false],
  ['2026-11-01T00:00:00-04:00', true, false],
  ['2026-11-01T23:30:00-05:00', true, false],
  ['2026-11-02T00:00:00-05:00', true, true],
])('at %s 1 November has begun: %s, and has gone by: %s', (moment, hasBegun, isOver) => {
  deviceSimulator.timeZone.set('America/New_York');
  deviceSimulator.clock.set(moment);
  expect([isDateTodayOrPast('2026-11-01'), isPastExpectedArrival('2026-11-01')]).toEqual([
    hasBegun,
    isOver,
  ]);
});

test.each(['', 'soon', '2026-11'])('"%s" is not a date, so it never begins', (text) => {
  expect(parseLocalDate(text).getTime()).toBeNaN();
  expect([isDateTodayOrPast(text), isPastExpectedArrival(text)]).toEqual([false, false]);
});
