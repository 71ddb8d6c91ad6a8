import { KitTestRoot } from '@ledgora/design-kit/testing';
import { acceptsPress, backButton, deviceSimulator, monotonicClock } from '@ledgora/platform';
import { createStack } from '@ledgora/platform/stack';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Modal, Text } from 'react-native';
import { navigationRef, resetNavigation } from '#core/navigation';
import { DialogCard } from './DialogCard';
import { DialogProvider, useShowDialog } from './DialogProvider';
import { useAsk } from './useAsk';
import { useDialog } from './useDialog';

afterEach(() => deviceSimulator.reset());

const Stack = createStack();
const dialog = (name: string, onPress: () => void) => ({
  title: name,
  actions: [{ label: `End ${name}`, variant: 'primary' as const, onPress }],
});

const answers: string[] = [];
/** What the screen does after its own requests have been answered. */
let goOn: (() => void)[] = [];

function Details() {
  const { showDialog, hideDialog } = useDialog();
  const ask = useAsk();
  const navigation = useNavigation();
  const showBoth = () => {
    showDialog(dialog('first', hideDialog));
    showDialog(dialog('second', hideDialog));
  };
  const askFor = async (title: string) => {
    const answer = await ask({
      title,
      actions: [{ answer: 'yes', label: `Yes, ${title}`, variant: 'primary' }],
    });
    answers.push(`${title}: ${answer}`);
  };
  goOn = [showBoth, () => void askFor('send')];
  return (
    <>
      <Text onPress={showBoth}>Ask</Text>
      <Text onPress={() => void askFor('send')}>Send</Text>
      <Text onPress={() => void askFor('delete')}>Delete</Text>
      <Text onPress={navigation.goBack}>Leave</Text>
    </>
  );
}

/** A component outside the screen, which shows dialogs, too. */
function Outsider() {
  const { showDialog, hideDialog } = useShowDialog();
  return (
    <>
      <Text onPress={() => showDialog(dialog('news', hideDialog))}>Announce</Text>
      <Text onPress={hideDialog}>Hide</Text>
    </>
  );
}

const openDetails = () =>
  render(
    <KitTestRoot>
      <DialogProvider>
        <Outsider />
        <NavigationContainer
          ref={navigationRef}
          initialState={{ index: 1, routes: [{ name: 'Welcome' }, { name: 'Details' }] }}
        >
          <Stack.Navigator>
            <Stack.Screen name="Welcome">{() => null}</Stack.Screen>
            <Stack.Screen name="Details" component={Details} />
          </Stack.Navigator>
        </NavigationContainer>
      </DialogProvider>
    </KitTestRoot>,
  );
const press = (text: string) => fireEvent.press(screen.getByText(text, { hidden: true }));

test('dialogs are shown one after the other, and their screen stays open until the last one closes', () => {
  openDetails();
  fireEvent.press(screen.getByText('Ask'));
  expect(screen.queryByText('second')).not.toBeOnTheScreen();
  press('Leave');
  fireEvent.press(screen.getByText('End first'));
  expect(screen.getByText('second')).toBeOnTheScreen();
  // A dialog that another component closes also lets the screen close.
  press('Hide');

  press('Leave');
  expect(screen.queryByText('Ask')).not.toBeOnTheScreen();
});

test('a logout closes all dialogs of a screen', () => {
  openDetails();
  press('Ask');
  act(() => resetNavigation('Welcome'));
  expect(screen.queryByText('first')).not.toBeOnTheScreen();
  expect(screen.queryByText('second')).not.toBeOnTheScreen();
});

test('a screen can’t show a dialog after a logout', async () => {
  openDetails();
  act(() => resetNavigation('Welcome'));
  for (const late of goOn) await act(async () => late());
  expect(screen.queryByText('first')).not.toBeOnTheScreen();
  expect(screen.queryByText('send')).not.toBeOnTheScreen();
  expect(answers.pop()).toBe('send: undefined');
});

test('a question is answered by its own buttons, and closes with its screen', async () => {
  openDetails();
  press('Send');
  press('Delete');
  press('Ask');
  await act(async () => press('Yes, send'));
  expect(answers).toEqual(['send: yes']);
  expect(screen.getByText('delete')).toBeOnTheScreen();

  await act(async () => press('Hide'));
  press('End first');
  press('End second');
  press('Announce');
  press('Send');
  await act(async () => press('Leave'));
  expect(answers).toEqual(['send: yes', 'delete: undefined', 'send: undefined']);
  expect(screen.getByText('news')).toBeOnTheScreen();
  press('End news');
  expect(screen.queryByText('send')).not.toBeOnTheScreen();
});

test('a question that a screen asks while it closes stays open afterwards', async () => {
  openDetails();
  await act(async () => {
    press('Leave');
    press('Send');
  });
  expect(screen.queryByText('Leave')).not.toBeOnTheScreen();
  await act(async () => press('Yes, send'));
  expect(answers.pop()).toBe('send: yes');
});

test('a question that a screen asks while it closes ends with a logout', async () => {
  openDetails();
  await act(async () => {
    press('Leave');
    press('Send');
  });
  await act(async () => resetNavigation('Welcome'));
  expect(screen.queryByText('Yes, send')).not.toBeOnTheScreen();
});

test('an answer that comes after the app’s window has gone doesn’t take Back from the next window', async () => {
  const { unmount } = await openDetails();
  await unmount();
  const goBack = jest.fn(() => true);
  const stopListening = backButton.onPress(goBack);
  for (const act of goOn) act();
  deviceSimulator.backButton.press();
  expect(goBack).toHaveBeenCalled();
  stopListening();
});

test('presses are debounced once when a dialog closes', async () => {
  openDetails();
  press('Announce');
  const start = monotonicClock.now() + 1000;
  const now = jest.spyOn(monotonicClock, 'now').mockReturnValue(start);
  deviceSimulator.settlingTime.set(400);
  press('End news');
  now.mockReturnValue(start + 399);
  expect(acceptsPress()).toBe(false);
  await waitFor(() => expect(!!screen.UNSAFE_queryByType(Modal)).toBe(false));
  now.mockReturnValue(start + 400);
  expect(acceptsPress()).toBe(true);
  now.mockRestore();
});

test('without a dialog provider the system’s dialog is shown', () => {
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

test('buttons are stacked when a label wraps, not because a phone rounds to whole pixels', () => {
  const leave = { label: 'Leave', variant: 'primary', onPress: jest.fn() } as const;
  const stay = { label: 'Stay', variant: 'tertiary', onPress: jest.fn() } as const;
  render(
    <KitTestRoot>
      <DialogCard actions={[leave, stay]} />
    </KitTestRoot>,
  );
  const layOut = (height: number) =>
    fireEvent(screen.getByTestId('dialog-actions'), 'layout', {
      nativeEvent: { layout: { height } },
    });
  const labels = () => screen.getAllByText(/Leave|Stay/).map((label) => label.props.children);
  // 158 pixels on a phone with 420 dots per inch.
  layOut(158 / 2.625);
  expect(labels()).toEqual(['Stay', 'Leave']);
  layOut(80);
  expect(labels()).toEqual(['Leave', 'Stay']);
});
