import { render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { BaseButton } from './BaseButton';

test('a loading button is announced as busy, and keeps the accessibility state of its caller', () => {
  render(
    <BaseButton loading accessibilityState={{ expanded: true }}>
      Send
    </BaseButton>,
    { wrapper: KitTestRoot },
  );
  const button = { name: 'Send', busy: true, expanded: true };
  expect(screen.getByRole('button', button)).toBeOnTheScreen();
  // Without a label, Android's screen reader says "busy" instead of the text.
  expect(screen.getByLabelText('Send')).toBeOnTheScreen();
});
