import { connectToApp, retain } from '@ledgora/mobile-bridge/page';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

type Api = Record<string, any>;

/**
 * Plays the page of the admin that the screen on top shows, whose address has this part. `say` tells
 * the app what the page has done; `api` is what the app offers to pages.
 */
export async function playAdminPage(part: string) {
  const containers = await screen.findAllByTestId('mobile-bridge-container');
  await fireEvent(containers.at(-1) as object as (typeof containers)[0], 'layout', {});
  const page = await waitFor(() => deviceSimulator.webViews.page(part));

  const api = await new Promise<Api>((resolve) => {
    const register = (api: Api) => {
      retain(api);
      resolve(api);
    };
    const listen = (listener: (text: string) => void) => {
      page.onMessage = listener;
    };
    connectToApp({ register }, { post: (text) => page.post(text), listen });
  });
  const { pathname } = new URL(page.url);
  await act(() => api.onPageLoad({ pathname, search: '', hash: '' }));
  return {
    page,
    api,
    pathname,
    say: (message: object) => act(() => page.post(JSON.stringify(message))),
  };
}
