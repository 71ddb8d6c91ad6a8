import { dayOf } from './calendar';
import { settlingOf, workdaysFrom } from './workdays';

test.each([
  ['a weekend', '2026-12-18', 1, '2026-12-21'],
  ['Thanksgiving', '2026-11-25', 1, '2026-11-27'],
  ['Christmas and a weekend', '2026-12-24', 2, '2026-12-29'],
  ['Independence Day on a Sunday', '2027-07-02', 1, '2027-07-06'],
  ['no Friday for a holiday on Saturday', '2026-07-02', 1, '2026-07-03'],
])('money rests over %s', (_, sent, workdays, arrives) => {
  expect(dayOf(workdaysFrom(new Date(sent), workdays))).toBe(arrives);
});

test.each([
  ['before five in New York', '2026-12-24T21:59:59Z', '2026-12-24'],
  ['after that, before Christmas', '2026-12-24T22:00:00Z', '2026-12-28'],
  ['late in the evening', '2026-12-02T03:00:00Z', '2026-12-02'],
  ['on a Saturday', '2026-12-05T15:00:00Z', '2026-12-07'],
])('a wire that is sent %s arrives in time', (_, sent, arrives) => {
  expect(dayOf(settlingOf(new Date(sent), 1, 17))).toBe(arrives);
});
