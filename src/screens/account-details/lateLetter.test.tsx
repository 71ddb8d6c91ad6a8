import { deviceSimulator } from '@ledgora/platform';
import { act, screen, waitFor } from '@testing-library/react-native';
import { openInApp, press } from '#testing';

const pause = () => act(async () => new Promise((resolve) => setTimeout(resolve, 300)));

test('a late letter of the former account doesn’t replace the letter of the selected one', async () => {
  const { service } = await openInApp('AccountDetails');
  let deliver: (() => void) | undefined;
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (!deliver && request.url.includes('/letters/'))
      await new Promise<void>((resolve) => {
        deliver = resolve;
      });
    return answer;
  });

  void press('Verification letter');
  await waitFor(() => expect(deliver).toBeDefined());
  await press(/^Account, Main/);
  await press(/^Payroll/);
  await screen.findByRole('button', { name: /^Account, Payroll/ });
  await press('Verification letter');
  await screen.findByRole('button', { name: 'Share' });

  const letter = () => Object.values(deviceSimulator.files.get()).map(String).join();
  const payrolls = letter();
  expect(payrolls).not.toBe('');
  deliver?.();
  await pause();
  expect(letter()).toBe(payrolls);
});
