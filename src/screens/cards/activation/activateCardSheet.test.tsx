import { deviceSimulator } from '@ledgora/platform';
import { screen, waitFor } from '@testing-library/react-native';
import { businessOf, openInApp, press } from '#testing';

test('a late card can be tracked and ordered again', async () => {
  await openInApp('ActivateCardSheet', { cardId: '8850243' }, { business: 'Lindqvist Prints' });
  await press('Track via FedEx');
  await press('Reorder card');
  await waitFor(() =>
    expect(deviceSimulator.links.opened.get()).toEqual([
      expect.stringMatching(/\/tracking\/8850243\?/),
      expect.stringMatching(/\/store\/lindqvist-prints\/finance\/cards\/8850243\/replace$/),
    ]),
  );
});

test('a card that isn’t late can’t be ordered again', async () => {
  await openInApp('ActivateCardSheet', { cardId: '8850232' }, { business: 'Lindqvist Prints' });
  await screen.findByText(/is expected to arrive at .* via USPS\.$/);
  expect(screen.queryByRole('button', { name: 'Reorder card' })).not.toBeOnTheScreen();
});

test('activating a physical card requires two-step authentication', async () => {
  await openInApp(
    'ActivateCardSheet',
    { cardId: '8720344' },
    {
      as: 'solo',
      prepare({ service }) {
        for (const card of businessOf(service, 'Okafor Studio').cards) card.status = 'inactive';
      },
    },
  );
  await press('Activate');
  expect(await screen.findByText('Set up two-step authentication')).toBeOnTheScreen();
});
