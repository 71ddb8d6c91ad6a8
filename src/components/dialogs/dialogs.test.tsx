import { KitTestRoot } from '@ledgora/design-kit/testing';
import { deviceSimulator } from '@ledgora/platform';
import { createStack } from '@ledgora/platform/stack';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { DialogProvider } from './DialogProvider';
import { useDialog } from './useDialog';

afterEach(() => deviceSimulator.reset());

const Stack = createStack();
const dialog = (name: string, onPress: () => void) => ({
  title: name,
  actions: [{ label: `End ${name}`, variant: 'primary' as const, onPress }],
});

function Details() {
  const { showDialog, hideDialog } = useDialog();
  const navigation = useNavigation();
  const ask = () => {
    showDialog(dialog('first', hideDialog));
    showDialog(dialog('second', hideDialog));
  };
  return (
    <>
      <Text onPress={ask}>Ask</Text>
      <Text onPress={navigation.goBack}>Leave</Text>
    </>
  );
}

test('dialogs wait for each other, and their screen stays until they are over', () => {
  render(
    <KitTestRoot>
      <DialogProvider>
        <NavigationContainer
          initialState={{ index: 1, routes: [{ name: 'Home' }, { name: 'Details' }] }}
        >
          <Stack.Navigator>
            <Stack.Screen name="Home">{() => null}</Stack.Screen>
            <Stack.Screen name="Details" component={Details} />
          </Stack.Navigator>
        </NavigationContainer>
      </DialogProvider>
    </KitTestRoot>,
  );
  const leave = () => fireEvent.press(screen.getByText('Leave', { hidden: true }));

  fireEvent.press(screen.getByText('Ask'));
  expect(screen.queryByText('second')).toBeNull();
  leave();
  fireEvent.press(screen.getByText('End first'));
  expect(screen.getByText('second')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('End second'));

  leave();
  expect(screen.queryByText('Ask')).toBeNull();
});

test('without dialogs of its own the app asks by the system', () => {
  const ended = jest.fn();
  function Asking() {
    const { showDialog } = useDialog();
    return <Text onPress={() => showDialog(dialog('Leave?', ended))}>Ask</Text>;
  }
  render(<Asking />);
  fireEvent.press(screen.getByText('Ask'));
  act(() => deviceSimulator.alerts.press('End Leave?'));
  expect(ended).toHaveBeenCalledTimes(1);
});
