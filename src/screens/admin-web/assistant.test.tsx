import { retain } from '@ledgora/mobile-bridge';
import { deviceSimulator, keyStore } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getDefaultStore } from 'jotai';
import { deviceFlagOverridesState, KIVARO_ENABLED_FLAG } from '#core/flags';
import { navigationRef } from '#core/navigation';
import { openInApp, playAdminPage } from '#testing';
import { getKivaroState } from './kivaroState';
import { mobileBridgeManager } from './mobileBridgeManager';

const switchOn = () =>
  void keyStore.setItem(
    'DEVICE_FLAG_OVERRIDE_VALUES',
    JSON.stringify({ [KIVARO_ENABLED_FLAG]: true }),
  );

test('when the assistant is switched off, its web view is closed', async () => {
  await openInApp('Kivaro', undefined, { prepare: switchOn });
  const { api } = await playAdminPage('/kivaro');
  const chat = { onChatOpen: jest.fn(), onChatClose: jest.fn() };
  await act(() =>
    api.setKivaro({ init: ({ setChat }: { setChat(chat: object): unknown }) => setChat(chat) }),
  );
  await waitFor(() => expect(chat.onChatOpen).toHaveBeenCalledWith('inApp'));
  const { clientId = '' } = getKivaroState();
  expect(mobileBridgeManager.getWebViewClientById(clientId)).toBeDefined();

  await act(async () => getDefaultStore().set(deviceFlagOverridesState, {}));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('Kivaro'));
  expect(getKivaroState().clientId).toBeUndefined();
  expect(mobileBridgeManager.getWebViewClientById(clientId)).toBeUndefined();
  expect(deviceSimulator.webViews.all('/kivaro')).toHaveLength(0);
  expect(screen.getAllByRole('tab').length).toBeGreaterThan(0);
});

test('an assistant that cannot be loaded can be left', async () => {
  await openInApp('Kivaro', undefined, { prepare: switchOn });
  const { api, pathname } = await playAdminPage('/kivaro');
  await act(() => api.errorPageShown({ httpStatus: 500, pathname }));
  await fireEvent.press(await screen.findByRole('button', { name: 'Back' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
});

test('a chat that comes after the time limit replaces the error', async () => {
  await openInApp('Kivaro', undefined, { prepare: switchOn });
  const { api } = await playAdminPage('/kivaro');
  const { clientId = '' } = getKivaroState();
  await act(async () => mobileBridgeManager.getWebViewClientById(clientId)?.flowManager.giveUp());
  await screen.findByText('Something went wrong');
  await act(() =>
    api.setKivaro({ init: ({ setChat }: { setChat(chat: object): unknown }) => setChat({}) }),
  );
  await waitFor(() => expect(screen.queryByText('Something went wrong')).not.toBeOnTheScreen());
});

test("a closed assistant can't open other screens", async () => {
  await openInApp('Kivaro', undefined, { prepare: switchOn });
  const { api } = await playAdminPage('/kivaro');
  const init = jest.fn((app) => retain(app));
  await act(() => api.setKivaro({ init }));
  await waitFor(() => expect(init).toHaveBeenCalled());
  const [app] = init.mock.lastCall ?? [];
  const isAt = (name: string) =>
    waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));

  await act(() => app.navigate('/cards'));
  await isAt('Cards');
  await act(async () => navigationRef.goBack());
  await act(() => app.closeKivaro());
  await isAt('Now');
  await act(() => app.navigate('/cards'));
  await isAt('Now');
});
