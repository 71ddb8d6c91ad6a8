import { screen } from '@testing-library/react-native';
import { openInApp } from '#testing';

test('a business without history says so', async () => {
  await openInApp('Main', { screen: 'Timeline' }, { business: 'Harbor Roastery' });
  expect(await screen.findByText('No transactions to show')).toBeOnTheScreen();
});
