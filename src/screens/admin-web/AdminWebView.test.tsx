import { INPUT_MESSAGE } from '@ledgora/mobile-bridge';
import { deviceSimulator } from '@ledgora/platform';
import { RefreshControl } from '@ledgora/platform/components';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import { navigationRef } from '#core/navigation';
import { openInApp, playAdminPage } from '#testing';

async function openTerms() {
  await openInApp('AdminWebViewLedgoraTerms');
  return playAdminPage('terms/banking');
}

/** The screen that the bridge has opened last is laid out. */
async function layOutNext() {
  const containers = await screen.findAllByTestId('mobile-bridge-container');
  await fireEvent(containers.at(-1) as object as (typeof containers)[0], 'layout', {});
}

/** The page opens another one, in a screen of its own. */
async function openOrder({ api }: Awaited<ReturnType<typeof openTerms>>) {
  // React Navigation warns about the bridge's functions among the screen's parameters.
  jest.spyOn(console, 'warn').mockImplementation();
  const place = { pathname: '/store/harbor-coffee/orders/1001', search: '', hash: '' };
  let mayGo: Promise<boolean> | undefined;
  await act(async () => {
    mayGo = api.interceptNavigation({ ...place, historyAction: 'PUSH' });
  });
  await layOutNext();
  // If it reported its load before the screen is ready, the app would soon load it again.
  expect(await mayGo).toBe(true);
  await act(() => api.onPageLoad(place));
  return place;
}

const openOtherBusiness = async () =>
  deviceSimulator.push.open({
    data: { type: 'card_purchase', shopDomain: 'other.shops.ledgora.localhost' },
  });

test('after a server error the user can retry or leave the page', async () => {
  const { page, api, pathname } = await openTerms();
  await act(() => api.errorPageShown({ httpStatus: 500, pathname }));
  const load = jest.spyOn(page, 'open').mockImplementation(async () => {});
  const again = await screen.findByRole('button', { name: 'Try again' });
  // Screen readers say the error at once, and don't read the page below.
  const error = screen.getByText('Something went wrong');
  expect(error).toHaveProp('accessibilityLiveRegion', 'polite');
  expect(screen.queryByTestId('mobile-bridge-container')).not.toBeOnTheScreen();
  await fireEvent.press(again);
  await waitFor(() => expect(load).toHaveBeenCalled());
  // The error covers the page until that has loaded.
  expect(screen.getByRole('button', { name: 'Try again' })).toBeBusy();
  expect(error).toBeOnTheScreen();
  // They also say that the retry has failed, as the text is a new one.
  await act(() => api.errorPageShown({ httpStatus: 500, pathname }));
  expect(error).not.toBeOnTheScreen();
  expect(screen.getByText('Something went wrong')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await waitFor(() => expect(screen.queryByText('Terms of service')).not.toBeOnTheScreen());
});

test("an error that a retry can't solve offers none", async () => {
  const { api, pathname } = await openTerms();
  await act(() => api.errorPageShown({ httpStatus: 404, pathname }));
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(screen.queryByRole('button', { name: 'Try again' })).not.toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Back' })).toBeVisible();
});

test.each([
  ["the phone's back button", async () => deviceSimulator.backButton.press()],
  ['the header', () => fireEvent.press(screen.getByRole('button', { name: 'Back' }))],
  ['a link', async () => deviceSimulator.links.follow('com.vendrix.banking://timeline')],
  ['a notification about another business', openOtherBusiness],
])('%s asks before it leaves a page with something unsaved', async (_name, leave) => {
  const { api, pathname } = await openTerms();
  await act(() => api.setDirty(true, { pathname }));
  await act(async () => void (await leave()));
  expect(screen.getByText('Terms of service')).toBeVisible();
  await fireEvent.press(await screen.findByRole('button', { name: 'Discard' }));
  await waitFor(() => expect(screen.queryByText('Terms of service')).not.toBeOnTheScreen());
});

test('a page that another one has opened stays open for its unsaved changes when a link comes', async () => {
  const page = await openTerms();
  const { pathname } = await openOrder(page);
  await act(() => page.api.setDirty(true, { pathname }));
  for (const [answer, route] of [
    ['Keep editing', 'AdminWebView'],
    ['Discard', 'Timeline'],
  ] as const) {
    await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
    await fireEvent.press(await screen.findByRole('button', { name: answer }));
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));
  }
});

test.each([
  [
    'a link',
    async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'),
    'Timeline',
  ],
  ['a notification about another business', openOtherBusiness, 'Destinations'],
])('%s asks once about a page and the modal above it', async (_name, leave, target) => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { api, pathname } = await openTerms();
  await act(() => api.setDirty(true, { pathname }));
  const modal = { id: 'note', title: 'Note', open: true };
  await act(async () => void api.setModal(modal, { pathname, modalId: 'note' }));
  await layOutNext();
  await screen.findByText('Note');
  await act(() => api.setModal({ ...modal, dirty: true }, { pathname, modalId: 'note' }));
  for (const [answer, route] of [
    ['Keep editing', 'AdminWebViewModal'],
    ['Discard', target],
  ] as const) {
    await act(async () => void (await leave()));
    await fireEvent.press(await screen.findByRole('button', { name: answer }));
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));
  }
  expect(screen.queryByText('Unsaved Changes')).not.toBeOnTheScreen();
});

test('if a form below an admin page stays open for its own changes, no screen is left without its page', async () => {
  await openInApp('AddRecipient');
  await fireEvent.changeText(screen.getByLabelText('Legal name'), 'Ada Pruitt');
  await act(async () => navigationRef.navigate('AdminWebViewLedgoraTerms'));
  await openOrder(await playAdminPage('terms/banking'));
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await fireEvent.press(await screen.findByRole('button', { name: 'Keep editing' }));
  await waitFor(() =>
    expect(navigationRef.getCurrentRoute()?.name).toBe('AdminWebViewLedgoraTerms'),
  );
});

test('a page that is still saving is not asked to save again', async () => {
  const { api, pathname } = await openTerms();
  const answers: (() => void)[] = [];
  const onAction = () => new Promise<void>((resolve) => answers.push(resolve));
  await act(() => api.setContextualSaveBar({ saveAction: { onAction } }, { pathname }));
  const save = () => fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  const presses = [save(), save()];
  await waitFor(() => expect(answers).toHaveLength(1));
  answers[0]?.();
  await Promise.all(presses);
  expect(answers).toHaveLength(1);

  const later = save();
  await waitFor(() => expect(answers).toHaveLength(2));
  answers[1]?.();
  await later;
});

test.each([
  ["the phone's back button", async () => deviceSimulator.backButton.press()],
  ['a link', async () => deviceSimulator.links.follow('com.vendrix.banking://timeline')],
  ['a notification about another business', openOtherBusiness],
])('%s asks before it closes a dispute in which something was entered', async (_name, leave) => {
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  const { api, say, pathname } = await playAdminPage('/dispute');
  await say(JSON.parse(INPUT_MESSAGE));
  // Many pages remove the save bar that they don't have.
  await act(() => api.setContextualSaveBar(undefined, { pathname }));
  await act(async () => void (await leave()));
  expect(navigationRef.getCurrentRoute()?.name).toBe('DisputeTransaction');
  await fireEvent.press(await screen.findByRole('button', { name: 'Discard' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('DisputeTransaction'));
  expect(screen.queryByText('Unsaved Changes')).not.toBeOnTheScreen();
});

test('a dispute that was sent is left without a question while the new card is looked up', async () => {
  const dispute = { bankAccountId: '7242025', transactionId: 'abc' };
  await openInApp('DisputeTransaction', dispute, {
    prepare: ({ change }) => change({ operations: { GetCardV3: ['slow'] } }),
  });
  const { say } = await playAdminPage('/dispute');
  await say(JSON.parse(INPUT_MESSAGE));
  await say({ operation: 'transactionDisputePartialFailure', replacementCardId: '1' });
  await act(async () => deviceSimulator.backButton.press());
  expect(screen.queryByText('Unsaved Changes')).not.toBeOnTheScreen();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('DisputeTransaction'));
});

test('a link asks once about a dispute whose page has opened another one', async () => {
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  const page = await playAdminPage('/dispute');
  await page.say(JSON.parse(INPUT_MESSAGE));
  await openOrder(page);
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await fireEvent.press(await screen.findByRole('button', { name: 'Discard' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Timeline'));
  expect(screen.queryByText('Unsaved Changes')).not.toBeOnTheScreen();
});

test('Back asks once, also if it is pressed again before the question is visible', async () => {
  const { api, pathname } = await openTerms();
  await act(() => api.setDirty(true, { pathname }));
  await act(async () => {
    deviceSimulator.backButton.press();
    deviceSimulator.backButton.press();
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Keep editing' }));
  expect(screen.queryByText('Unsaved Changes')).not.toBeOnTheScreen();
  // Once the dialog has closed, Back asks again.
  await waitFor(async () => {
    await act(async () => void deviceSimulator.backButton.press());
    expect(screen.getByText('Unsaved Changes')).toBeVisible();
  });
});

test("only the admin's own pages end a dispute", async () => {
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  const { page, say } = await playAdminPage('/dispute');
  await act(async () => page.follow('https://apps.ledgora.localhost/'));
  await waitFor(() => expect(page.url).toContain('apps.'));
  await say({ operation: 'transactionDisputeComplete' });
  expect(navigationRef.getCurrentRoute()?.name).toBe('DisputeTransaction');

  await act(async () => page.follow('https://admin.ledgora.localhost/'));
  await waitFor(() => expect(page.url).toContain('admin.'));
  await say({ operation: 'transactionDisputeComplete' });
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('DisputeTransaction'));
});

test('a dispute, which ends above the system’s bar, also ends right above the keyboard', async () => {
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  await act(async () => {
    deviceSimulator.insets.set({ top: 32, right: 0, bottom: 24, left: 0 });
    deviceSimulator.keyboardHeight.set(300);
  });
  const styles = screen
    .UNSAFE_getAllByType(View)
    .map(({ props }) => StyleSheet.flatten(props.style));
  expect(styles).toContainEqual(expect.objectContaining({ paddingBottom: 300 - 24 }));
});

test('a dispute that ends in a later screen closes all of its screens', async () => {
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  const dispute = await playAdminPage('/dispute');
  await openOrder(dispute);
  expect(navigationRef.getCurrentRoute()?.name).toBe('AdminWebView');
  await dispute.say({ operation: 'transactionDisputeComplete' });
  await waitFor(() => expect(navigationRef.getRootState()?.routes).toHaveLength(1));
});

test('a dispute that ends while its next screen opens closes that one as well', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await openInApp('DisputeTransaction', { bankAccountId: '7242025', transactionId: 'abc' });
  const { api, say } = await playAdminPage('/dispute');
  const place = { pathname: '/store/harbor-coffee/orders/1001', search: '', hash: '' };
  await act(async () => void api.interceptNavigation({ ...place, historyAction: 'PUSH' }));
  await say({ operation: 'transactionDisputeComplete' });
  expect(navigationRef.getCurrentRoute()?.name).toBe('AdminWebView');
  await layOutNext();
  await waitFor(() => expect(navigationRef.getRootState()?.routes).toHaveLength(1));
});

test.each([
  ['a fixed title', openTerms, 'Terms of service'],
  [
    'no header',
    async () => {
      await openInApp('AdminWebView', { path: 'orders' });
      const played = await playAdminPage('/orders');
      const titleBar = { title: 'Orders', navigationHidden: true };
      await act(() => played.api.setTitleBar(titleBar, { pathname: played.pathname }));
      return played;
    },
    undefined,
  ],
])('on a screen with %s a page of another site shows its own name', async (_what, open, title) => {
  const { page, pathname } = await open();
  const own = page.url;
  await act(async () => page.follow('https://admin.ledgora.example.evil.localhost/'));
  // The start of a host name can imitate a trusted one.
  expect(await screen.findByText('…ample.evil.localhost')).toBeVisible();
  if (title) expect(screen.queryByText(title)).not.toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await waitFor(() => expect(page.url).toBe(own));
  expect(new URL(own).pathname).toBe(pathname);
  await waitFor(() => expect(screen.queryByText(/evil/)).not.toBeOnTheScreen());
  if (title) expect(screen.getByText(title)).toBeVisible();
});

test('a page of another site can be scrolled back up, since pull-to-refresh is off there', async () => {
  const { page } = await openTerms();
  const canPull = () => screen.UNSAFE_getAllByType(RefreshControl).at(-1)?.props.enabled;
  await waitFor(() => expect(canPull()).toBe(true));
  await act(async () => page.follow('https://evil.localhost/'));
  await waitFor(() => expect(canPull()).toBe(false));
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await waitFor(() => expect(canPull()).toBe(true));
});

test('screen readers say the title that a page sets', async () => {
  await openInApp('AdminWebView', { path: 'orders' });
  const { api, pathname } = await playAdminPage('/orders');
  await act(() => api.setTitleBar({ title: 'Orders' }, { pathname }));
  expect(deviceSimulator.screenNames.get().at(-1)).toBe('Orders');
});

test('a page that has no name can be left, too', async () => {
  await openInApp('AdminWebView', { path: 'orders' });
  await playAdminPage('/orders');
  await fireEvent.press(await screen.findByRole('button', { name: 'Back' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('AdminWebView'));
});
