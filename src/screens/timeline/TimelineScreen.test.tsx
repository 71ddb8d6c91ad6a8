import { fireEvent, screen } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('a business without history says so; after a failure it can be asked again', async () => {
  const { change } = await openInApp(
    'Main',
    { screen: 'Timeline' },
    {
      business: 'Harbor Roastery',
      prepare: ({ change }) => change({ operations: { GetTimelineV3: 500 } }),
    },
  );
  await fireEvent.press(await screen.findByText('Retry'));
  expect(await screen.findByText('Unable to load content')).toBeOnTheScreen();

  change({ operations: {} });
  await fireEvent.press(screen.getByText('Retry'));
  expect(await screen.findByText('No transactions to show')).toBeOnTheScreen();
});
