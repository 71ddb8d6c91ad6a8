import {
  MobileBridgeTransportableNativeModule as containers,
  MobileBridgeTransportableView,
  openWebView,
  VendrixWebViewNativeModule,
  WebViewsProvider,
} from '@ledgora/platform/web-view';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

jest.mock('./StillPage', () => jest.requireActual('./StillPage.android'));

test('a page that comes along to the screen before is covered until that screen has its own again', async () => {
  const view = openWebView();
  const tags: Record<string, number> = {};
  const place = (name: string) => (
    <MobileBridgeTransportableView testID={name} onLayout={(tag) => (tags[name] = tag)} />
  );
  await render(
    <WebViewsProvider>
      {place('orders')}
      {place('order')}
    </WebViewsProvider>,
  );
  for (const name of ['orders', 'order']) await fireEvent(screen.getByTestId(name), 'layout', {});
  const { orders = 0, order = 0 } = tags;
  const isCovered = () => screen.queryByTestId('plain-page') !== null;

  await act(() => VendrixWebViewNativeModule.transport(view.id, orders));
  await act(() => containers.takeSnapshot(orders));
  expect(isCovered()).toBe(false);
  await act(() => containers.transport(orders, order));
  await act(() => containers.transport(order, orders));
  expect(isCovered()).toBe(true);
  await act(() => containers.removeSnapshot(orders));
  expect(isCovered()).toBe(false);
});
