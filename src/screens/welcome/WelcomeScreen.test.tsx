import { render, screen } from '@testing-library/react-native';
import { WelcomeScreen } from './WelcomeScreen';

test('says so when nothing answers', async () => {
  render(<WelcomeScreen />);
  expect(await screen.findByText('Network request failed')).toBeTruthy();
});
