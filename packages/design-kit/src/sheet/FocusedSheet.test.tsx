import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { FocusedSheet, FocusedSheetProvider } from './FocusedSheet';

test("hiding a sheet doesn't hide the one that has replaced it", () => {
  const draw = (shown: string[]) => (
    <KitTestRoot>
      <FocusedSheetProvider>
        {['Filter', 'Export'].map((title) => (
          <FocusedSheet key={title} title={title} visible={shown.includes(title)}>
            <Text>{`${title} it`}</Text>
          </FocusedSheet>
        ))}
      </FocusedSheetProvider>
    </KitTestRoot>
  );
  const { rerender } = render(draw(['Filter']));
  expect(screen.getByText('Filter it')).toBeVisible();
  rerender(draw(['Filter', 'Export']));
  expect(screen.getByText('Export it')).toBeVisible();
  rerender(draw(['Export']));
  expect(screen.getByText('Export it')).toBeVisible();
  rerender(draw([]));
  expect(screen.queryByText('Export it')).not.toBeOnTheScreen();
});
