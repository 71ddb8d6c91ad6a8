import { deviceSimulator, timeZone } from '@ledgora/platform';

afterEach(() => deviceSimulator.reset());

test("dates follow the phone's time zone, across the change to summer time", () => {
  deviceSimulator.timeZone.set('America/New_York');

  const local = new Date(2026, 2, 8, 1, 30);
  expect(local.toISOString()).toBe('2026-03-08T06:30:00.000Z');
  local.setHours(3, 30);
  expect(local.toISOString()).toBe('2026-03-08T07:30:00.000Z');
  expect([local.getHours(), local.getDay(), local.getTimezoneOffset()]).toEqual([3, 0, 240]);
  expect(new Date('2026-07-01T09:00').toISOString()).toBe('2026-07-01T13:00:00.000Z');
  expect(new Intl.DateTimeFormat('en', { hour: 'numeric' }).format(local)).toBe('3 AM');
  expect(timeZone.get()).toBe('America/New_York');

  deviceSimulator.timeZone.set('Asia/Kolkata');
  expect([local.getHours(), local.getMinutes()]).toEqual([13, 0]);
});

test('the clock runs on from where it was set, and is right again after a reset', () => {
  const before = Date.now();
  deviceSimulator.clock.set('2031-05-06T07:08:09Z');
  expect(new Date().toISOString()).toMatch(/^2031-05-06T07:08:(09|10)/);
  deviceSimulator.reset();
  expect(Date.now() - before).toBeLessThan(5000);
  expect(new Date() instanceof Date).toBe(true);
});
