import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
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
