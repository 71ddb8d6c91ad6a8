import { KitTestRoot } from '@ledgora/design-kit/testing';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { EntityItem } from './EntityItem';

test('a double tap of TalkBack deletes a row that is being edited, as its hint says', () => {
  const remove = jest.fn();
  render(
    <KitTestRoot>
      <EntityItem deletable onDeletePress={remove} accessibilityLabel="Rent">
        <EntityItem.Content>
          <Text>Rent</Text>
        </EntityItem.Content>
      </EntityItem>
    </KitTestRoot>,
  );
  const row = screen.getByLabelText('Rent');
  expect(row).toHaveProp('accessibilityActions', [{ name: 'activate' }]);
  fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
  expect(remove).toHaveBeenCalledTimes(1);
});
