import { deviceSimulator, http, useOnNetworkBack } from '@ledgora/platform';
import { renderHook } from '@testing-library/react-native';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

const [bank, metrics] = ['https://banking.harbor.example/', 'https://metrics.harbor.example/'];
function startOutage() {
  jest.useFakeTimers();
  deviceSimulator.network.connect(async ({ url }) => {
    if (url === bank) throw new Error('Nobody there');
    return new Response();
  });
  // The delays of an earlier outage don't count after the phone has been offline.
  deviceSimulator.network.set('off');
  deviceSimulator.network.set('on');
}

test('a server that is down while others answer is retried with growing delays', async () => {
  startOutage();
  let questions = 0;
  async function ask() {
    questions++;
    await http.fetch(bank).catch(() => http.fetch(metrics));
  }
  await renderHook(() => useOnNetworkBack(() => void ask()));
  await ask();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(questions).toBeGreaterThan(5);
  expect(questions).toBeLessThan(12);
});

test('the delays also grow when the others are only asked every ten seconds', async () => {
  startOutage();
  const ask = jest.fn(() => void http.fetch(bank).catch(() => {}));
  await renderHook(() => useOnNetworkBack(ask));
  ask();
  setInterval(() => void http.fetch(metrics), 10_000);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(ask.mock.calls.length).toBeGreaterThan(5);
  expect(ask.mock.calls.length).toBeLessThan(25);
});
