import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp, playAdminPage } from '#testing';

async function openTerms() {
  await openInApp('AdminWebViewLedgoraTerms');
  return playAdminPage('terms/banking');
}

test('an error of the server can be tried again, and the page can be left', async () => {
  const { page, api, pathname } = await openTerms();
  await act(() => api.errorPageShown({ httpStatus: 500, pathname }));
  const load = jest.spyOn(page, 'open');
  await fireEvent.press(await screen.findByRole('button', { name: 'Try again' }));
  await waitFor(() => expect(load).toHaveBeenCalled());

  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  await waitFor(() => expect(screen.queryByText('Terms of service')).toBeNull());
});

test('the back button asks before it leaves a page with something unsaved', async () => {
  const { api, pathname } = await openTerms();
  await act(() => api.setDirty(true, { pathname }));
  await act(async () => deviceSimulator.backButton.press());
  expect(screen.getByText('Terms of service')).toBeVisible();
  await fireEvent.press(await screen.findByRole('button', { name: 'Discard' }));
  await waitFor(() => expect(screen.queryByText('Terms of service')).toBeNull());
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

test('a page that has no name can be left, too', async () => {
  await openInApp('AdminWebView', { path: 'orders' });
  await playAdminPage('/orders');
  await fireEvent.press(await screen.findByRole('button', { name: 'Back' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).not.toBe('AdminWebView'));
});
