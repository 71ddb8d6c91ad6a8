import { fireEvent, render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { DropdownButton } from './DropdownButton';

test('a disabled button opens no menu', () => {
  const draw = (disabled: boolean) => (
    <KitTestRoot>
      <DropdownButton
        items={[{ content: 'Export as PDF', onAction() {} }]}
        dropdownAccessibilityLabel="More exports"
        disabled={disabled}
      >
        Export
      </DropdownButton>
    </KitTestRoot>
  );
  const view = render(draw(true));
  const chevron = () => screen.getByRole('button', { name: 'More exports' });
  fireEvent.press(chevron());
  expect(chevron()).toBeCollapsed();
  view.rerender(draw(false));
  fireEvent.press(chevron());
  expect(chevron()).toBeExpanded();
});
