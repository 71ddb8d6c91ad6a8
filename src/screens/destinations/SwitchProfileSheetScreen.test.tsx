import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp } from '#testing';

test('whoever logs out while a switch waits for the bank stays logged out', async () => {
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  let isHeld = false;
  await openInApp(
    'Card',
    { cardId: '8841207' },
    {
      business: 'Harbor Coffee',
      prepare: ({ service }) =>
        deviceSimulator.network.connect(async (request) => {
          const answer = await service.fetch(request);
          if (request.url.includes('BankingLockCard')) {
            isHeld = true;
            await free;
          }
          return answer;
        }),
    },
  );
  // The answer to this press is held back.
  void fireEvent.press(await screen.findByRole('button', { name: 'Lock' }));
  await waitFor(() => expect(isHeld).toBe(true));

  await act(async () => navigationRef.navigate('SwitchProfileSheet'));
  void fireEvent.press(await screen.findByRole('button', { name: /^Harbor Roastery/ }));
  await act(async () => navigationRef.navigate('Settings'));
  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  await screen.findByText('Log in with Vendrix');

  letGo();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(screen.getByText('Log in with Vendrix')).toBeOnTheScreen();
});
