import { dayOf } from './calendar';
import { workdaysFrom } from './workdays';

test.each([
  ['a weekend', '2026-12-18', 1, '2026-12-21'],
  ['Thanksgiving', '2026-11-25', 1, '2026-11-27'],
  ['Christmas and a weekend', '2026-12-24', 2, '2026-12-29'],
  ['Independence Day on a Sunday', '2027-07-02', 1, '2027-07-06'],
  ['no Friday for a holiday on Saturday', '2026-07-02', 1, '2026-07-03'],
])('money rests over %s', (_, sent, workdays, arrives) => {
  expect(dayOf(workdaysFrom(new Date(sent), workdays))).toBe(arrives);
});
