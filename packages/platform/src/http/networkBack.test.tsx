import { deviceSimulator, http, useOnNetworkBack } from '@ledgora/platform';
import { renderHook } from '@testing-library/react-native';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

test('a server that is down while others answer is retried with growing delays', async () => {
  jest.useFakeTimers();
  const [bank, metrics] = ['https://banking.harbor.example/', 'https://metrics.harbor.example/'];
  deviceSimulator.network.connect(async ({ url }) => {
    if (url === bank) throw new Error('Nobody there');
    return new Response();
  });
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
