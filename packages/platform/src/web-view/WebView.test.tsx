import { deviceSimulator } from '@ledgora/platform';
import {
  MobileBridgeTransportableNativeModule,
  MobileBridgeTransportableView,
  openWebView,
  VendrixWebViewNativeModule,
  WebView,
  WebViewsProvider,
} from '@ledgora/platform/web-view';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

function CardNumbers() {
  const [isReady, setReady] = useState(false);
  return (
    <>
      <Text>{isReady ? 'Numbers' : 'Loading'}</Text>
      <WebView
        isolated
        source={{ url: 'https://cards.ledgora.localhost/secret' }}
        onMessage={({ text }) => text === 'ready' && setReady(true)}
      />
    </>
  );
}

test('a screen receives the messages of a page that the test controls', async () => {
  await render(<CardNumbers />);
  const page = await waitFor(() => deviceSimulator.webViews.page('/secret'));
  screen.getByText('Loading');
  page.post('ready');
  await screen.findByText('Numbers');
});

test('a live web view exists before any screen shows it, and after they have closed', async () => {
  const heard: string[] = [];
  const view = openWebView({ onMessage: ({ text }) => heard.push(text) });
  const tags: number[] = [];
  const place = <MobileBridgeTransportableView testID="place" onLayout={(tag) => tags.push(tag)} />;
  await render(<WebViewsProvider>{place}</WebViewsProvider>);

  (await view.commands).load({ url: 'https://pages.ledgora.localhost/live' });
  const page = await waitFor(() => deviceSimulator.webViews.page('/live'));
  await fireEvent(screen.getByTestId('place'), 'layout', {});
  const [tag = 0] = tags;
  await expect(VendrixWebViewNativeModule.transport(view.id, 99)).rejects.toThrow('no container');
  await act(() => VendrixWebViewNativeModule.transport(view.id, tag));
  await act(() => MobileBridgeTransportableNativeModule.takeSnapshot(tag));
  await act(() => VendrixWebViewNativeModule.park(view.id));
  page.post('still here');
  expect(heard).toEqual(['still here']);

  await act(async () => view.close());
  expect(() => deviceSimulator.webViews.page('/live')).toThrow('No web view shows');
  await expect(VendrixWebViewNativeModule.park(view.id)).rejects.toThrow('There is no web view');
});

test('a snapshot doesn’t wait if it exists already, or if its screen has closed', async () => {
  const view = openWebView();
  let tag = 0;
  const place = (
    <MobileBridgeTransportableView testID="place" onLayout={(given) => (tag = given)} />
  );
  const { rerender } = await render(<WebViewsProvider>{place}</WebViewsProvider>);
  (await view.commands).load({ url: 'https://pages.ledgora.localhost/still' });
  const page = await waitFor(() => deviceSimulator.webViews.page('/still'));
  await fireEvent(screen.getByTestId('place'), 'layout', {});
  await act(() => VendrixWebViewNativeModule.transport(view.id, tag));

  const take = () => MobileBridgeTransportableNativeModule.takeSnapshot(tag);
  page.evaluate = () => '<p>First</p>';
  const first = take();
  const picture = await waitFor(() => screen.UNSAFE_getByType('iframe' as never));
  picture.props.onLoad();
  await first;
  await act(take);

  page.evaluate = () => '<p>Second</p>';
  const last = take();
  await rerender(<WebViewsProvider />);
  await last;
  await act(async () => view.close());
});
