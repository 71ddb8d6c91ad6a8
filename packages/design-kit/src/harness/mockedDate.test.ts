import { endDateMock, MockedDate, startDateMock } from './mockedDate';

const MyDate = MockedDate(Date);
afterEach(endDateMock);

test('a stopped clock shows the given hour on this phone, and nothing else changes', () => {
  startDateMock(new Date('2026-03-04T05:06:07.000Z'));
  const now = new MyDate();
  expect([now.getDate(), now.getHours(), now.getMinutes()]).toEqual([4, 5, 6]);
  expect(MyDate.now()).toBe(now.getTime());
  expect(new MyDate(7).getTime()).toBe(7);
  expect(MyDate.UTC(2026, 0)).toBe(Date.UTC(2026, 0));
  expect(now instanceof MyDate && now instanceof Date).toBe(true);
});

test('a clock that runs again is the plain one', () => {
  startDateMock();
  expect(new MyDate().getFullYear()).toBe(1970);
  endDateMock();
  endDateMock();
  const before = Date.now();
  const now = MyDate.now();
  expect([before, now, Date.now()].sort()[1]).toBe(now);
  expect(MyDate.name).toBe('Date');
});
