import { KitTestRoot } from '@ledgora/design-kit/testing';
import { debouncePresses, deviceSimulator } from '@ledgora/platform';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { EntityItem } from '#components/entity-item';
import { ListItem } from './ListItem';

afterEach(() => {
  deviceSimulator.reset();
  jest.useRealTimers();
});

test('a row ignores a press that comes too soon, and the second press of a double one', () => {
  jest.useFakeTimers();
  deviceSimulator.settlingTime.set(400);
  const onPress = jest.fn();
  render(
    <KitTestRoot>
      <ListItem onPress={onPress}>
        <Text>Limits</Text>
      </ListItem>
    </KitTestRoot>,
  );
  const pressAfter = (ms: number) => {
    jest.advanceTimersByTime(ms);
    fireEvent.press(screen.getByText('Limits'));
    return onPress.mock.calls.length;
  };
  debouncePresses();
  expect([300, 300, 300].map(pressAfter)).toEqual([0, 1, 1]);
});

test.each([
  ['a list item', ListItem],
  ['an entity item', EntityItem],
] as const)("a scroll that begins on %s doesn't make it look pressed", (_name, Row) => {
  jest.useFakeTimers();
  const onPressIn = jest.fn();
  render(
    <KitTestRoot>
      <Row onPress={() => {}} onPressIn={onPressIn} />
    </KitTestRoot>,
  );
  const touch = { persist() {}, nativeEvent: { pageX: 0, pageY: 0, touches: [] } };
  fireEvent(screen.getByRole('button'), 'responderGrant', touch);
  jest.advanceTimersByTime(20);
  fireEvent(screen.getByRole('button'), 'responderTerminate', touch);
  expect(onPressIn).not.toHaveBeenCalled();
});
