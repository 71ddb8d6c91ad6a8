import { endDateMock, startDateMock } from '@ledgora/design-kit';
import { deviceSimulator } from '@ledgora/platform';

// Expo's setup of the runtime needs native modules.
jest.mock('expo', () => ({}));

afterEach(() => {
  endDateMock();
  deviceSimulator.reset();
});

test('after the start of the app a mocked date has the same local time in every time zone', () => {
  require('../../index');
  const stopped = () => {
    startDateMock(new Date('2026-03-04T05:06:07.000Z'));
    const now = new Date();
    expect(Date.now()).toBe(now.getTime());
    return [now.getDate(), now.getHours(), now.getMinutes()];
  };
  expect(stopped()).toEqual([4, 5, 6]);
  endDateMock();
  deviceSimulator.timeZone.set('Asia/Tokyo');
  expect(stopped()).toEqual([4, 5, 6]);
});
