/*
 * Checks `MockedDate` with a class of its own, leaving the global `Date` alone. The stopped time
 * is shared, so it is released after each test.
 */
import { endDateMock, MockedDate, startDateMock } from './mockedDate';

const MyDate = MockedDate(Date);
afterEach(endDateMock);

test('a stopped clock shows the given hour in local time, and other dates stay the same', () => {
  // On a phone at UTC+2 the clock stops at 03:06:07 UTC, which reads 05:06:07 there.
  startDateMock(new Date('2026-03-04T05:06:07.000Z'));
  const now = new MyDate();
  expect([now.getDate(), now.getHours(), now.getMinutes()]).toEqual([4, 5, 6]);
  expect(MyDate.now()).toBe(now.getTime());
  expect(new MyDate(7).getTime()).toBe(7);
  expect(MyDate.UTC(2026, 0)).toBe(Date.UTC(2026, 0));
  expect(now instanceof MyDate && now instanceof Date).toBe(true);
});

test('after the mock ends, the clock runs normally', () => {
  startDateMock();
  expect(new MyDate().getFullYear()).toBe(1970);
  endDateMock();
  // A second call changes nothing.
  endDateMock();
  const before = Date.now();
  const now = MyDate.now();
  // The middle one of the sorted times equals `now` if it lies between the other two.
  expect([before, now, Date.now()].sort()[1]).toBe(now);
  expect(MyDate.name).toBe('Date');
});
