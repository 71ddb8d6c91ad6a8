import { alert, deviceSimulator, permissions } from '@ledgora/platform';
import { FocusedSheetView, ModalWindow, SafeAreaProvider } from '@ledgora/platform/components';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

afterEach(() => act(() => deviceSimulator.reset()));

test('the back button closes the window that was opened last', () => {
  const closed: string[] = [];
  render(
    <>
      <ModalWindow visible label="Dialog" onRequestClose={() => closed.push('dialog')}>
        <Text>Dialog</Text>
      </ModalWindow>
      <FocusedSheetView
        visible
        sheetSizes={['medium']}
        nativelyLaunched={false}
        originReactTag={null}
        onDismiss={() => closed.push('sheet')}
      >
        <Text>Sheet</Text>
      </FocusedSheetView>
    </>,
  );
  expect(screen.getByText('Sheet')).toBeVisible();
  act(() => deviceSimulator.backButton.press());
  expect(screen.queryByText('Sheet')).not.toBeOnTheScreen();
  act(() => deviceSimulator.backButton.press());
  expect(closed).toEqual(['sheet', 'dialog']);
});

test('safe areas follow the insets of the simulated phone', () => {
  const Top = () => <Text>top {useSafeAreaInsets().top}</Text>;
  render(
    <SafeAreaProvider>
      <Top />
    </SafeAreaProvider>,
  );
  act(() => deviceSimulator.insets.set({ top: 32, right: 0, bottom: 24, left: 0 }));
  expect(screen.getByText('top 32')).toBeTruthy();
});

test("a test can press the buttons of the system's dialogs", async () => {
  const pressed = jest.fn();
  alert('Leave?', 'Nothing is saved.', [{ text: 'Stay' }, { text: 'Leave', onPress: pressed }]);
  deviceSimulator.alerts.press('Leave');
  expect(pressed).toHaveBeenCalledTimes(1);

  deviceSimulator.permissionAnswer.set('ask');
  const answer = permissions.request('camera');
  deviceSimulator.alerts.press('Allow');
  expect(await answer).toBe('granted');
});
