import { fireEvent, screen } from '@testing-library/react-native';
import { renderInApp } from '#testing';
import { TimelineScreen } from './TimelineScreen';

test('a business without history says so; after a failure it can be asked again', async () => {
  const { service } = await renderInApp(<TimelineScreen />, {
    business: 'Harbor Roastery',
    prepare: (bank) => setBank(bank, 500),
  });
  fireEvent.press(await screen.findByText('Retry'));
  expect(await screen.findByText('Unable to load content')).toBeOnTheScreen();
  setBank(service, 'ok');
  fireEvent.press(screen.getByText('Retry'));
  expect(await screen.findByText('No transactions to show')).toBeOnTheScreen();
});

type Service = Awaited<ReturnType<typeof renderInApp>>['service'];
function setBank({ world }: Service, bank: 'ok' | 500) {
  const owner = world.person('owner@harbor.example');
  if (owner) world.controls(owner).bank = bank;
}
