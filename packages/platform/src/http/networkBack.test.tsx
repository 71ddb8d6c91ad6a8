import { deviceSimulator, http, useOnNetworkBack } from '@ledgora/platform';
import { renderHook } from '@testing-library/react-native';
import { http as phoneHttp } from './http.android';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const [bank, metrics] = ['https://banking.harbor.example/', 'https://metrics.harbor.example/'];

test('a phone at rest notices that the connection is back, even if it blocks analytics', async () => {
  jest.useFakeTimers();
  let isConnected = false;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    if (!isConnected || url === metrics) throw new TypeError('No reception');
    return new Response();
  });
  const isBack = jest.fn();
  await renderHook(() => useOnNetworkBack(isBack));
  await phoneHttp.fetch(bank).catch(() => {});
  await jest.advanceTimersByTimeAsync(15_000);
  isConnected = true;
  await jest.advanceTimersByTimeAsync(5100);
  await phoneHttp.fetch(metrics, { isAnalytics: true }).catch(() => {});
  await jest.advanceTimersByTimeAsync(1000);
  expect(isBack).toHaveBeenCalledTimes(1);
});

test('a phone that loses the connection within an answer notices when it is back', async () => {
  jest.useFakeTimers();
  const brokenOff = () => {
    const lost = async () => Promise.reject(new Error('unexpected end of stream'));
    return Object.assign(new Response(), { text: lost, arrayBuffer: lost });
  };
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => brokenOff());
  const isBack = jest.fn();
  await renderHook(() => useOnNetworkBack(isBack));
  const answer = await phoneHttp.fetch(bank);
  await expect(answer.text()).rejects.toThrow('Network request failed');
  // The connection isn't to blame for a response that the app has cancelled.
  const controller = new AbortController();
  const unwanted = await phoneHttp.fetch(bank, { signal: controller.signal });
  controller.abort();
  await expect(unwanted.arrayBuffer()).rejects.toMatchObject({ name: 'AbortError' });
  await jest.advanceTimersByTimeAsync(15_000);
  expect(isBack).toHaveBeenCalledTimes(1);
});

/** Returns the hosts that are down. */
function startOutage() {
  jest.useFakeTimers();
  const down = new Set([bank]);
  deviceSimulator.network.connect(async ({ url }) => {
    if (down.has(url)) throw new Error('Nobody there');
    return new Response();
  });
  // The delays of an earlier outage don't count after the phone has been offline.
  deviceSimulator.network.set('off');
  deviceSimulator.network.set('on');
  return down;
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

test('long after such an outage, a lost connection is noticed as quickly as ever', async () => {
  const down = startOutage();
  const ask = jest.fn(() => void http.fetch(bank).catch(() => http.fetch(metrics)));
  await renderHook(() => useOnNetworkBack(ask));
  ask();
  await jest.advanceTimersByTimeAsync(600_000);
  down.clear();
  await jest.advanceTimersByTimeAsync(600_000);
  ask.mockClear();
  // The phone has no reception for a moment, and its system doesn't report it.
  down.add(bank);
  await http.fetch(bank).catch(() => {});
  down.clear();
  await http.fetch(bank);
  await jest.advanceTimersByTimeAsync(1000);
  expect(ask).toHaveBeenCalledTimes(1);
});
