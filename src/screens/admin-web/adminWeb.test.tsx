import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { isDoubleAdminLink, openExternalUrlSafely } from './externalLinks';
import { useMobileBridgeAnalytics } from './useMobileBridgeAnalytics';

test('links leave the app only where another app can open them', async () => {
  deviceSimulator.reset();
  for (const url of ['mailto:ada@harbor.example', 'unknown:thing', 'com.vendrix.ledgora://auth'])
    await openExternalUrlSafely(new URL(url));
  expect(deviceSimulator.links.opened.get()).toEqual(['mailto:ada@harbor.example']);
});

test.each([
  ['https://admin.ledgora.localhost/admin/orders/5', true],
  ['https://admin.ledgora.localhost/administration', false],
  ['https://evil.localhost/admin/orders', false],
])('%s is a path of the older admin on the new host: %s', (url, expected) =>
  expect(isDoubleAdminLink(new URL(url))).toBe(expected),
);

test('events of web views are recorded as a metric with text attributes', () => {
  const record = jest.spyOn(Observability.meter, 'recordHistogram').mockImplementation();
  useMobileBridgeAnalytics()({
    type: 'webview-render-error',
    payload: { url: undefined, pathname: '/orders', metadata: { retryable: 'true' } },
  });
  expect(record).toHaveBeenCalledWith({
    name: 'vendrix_mobile_bridge_library',
    value: 1,
    attributes: { pathname: '/orders', retryable: 'true', event_type: 'webview-render-error' },
  });
});
