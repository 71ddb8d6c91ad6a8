import { deviceSimulator } from '@ledgora/platform';
import { destroyAllWebViews } from '@ledgora/platform/web-view';
import { waitFor } from '@testing-library/react-native';
import { playApp } from './playedApp';

beforeEach(() => {
  deviceSimulator.reset();
  destroyAllWebViews();
});

test('each page gets a screen, and going back in the app takes the page back', async () => {
  const app = await playApp();
  expect(await app.go('/orders')).toBe(true);
  expect(app.sight()).toEqual([2, '/orders', true]);
  await app.go('/orders/5?tab=notes');
  expect(app.sight()).toEqual([3, '/orders/5?tab=notes', true]);

  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([2, '/orders', true]));
  await app.remove();
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.client.state.webViewState.value).toBe('idle');
  expect(app.loads()).toBe(1);
});

test('two screens that go at once take the page back by two', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  await app.remove(2);
  await waitFor(() => expect(app.sight()).toEqual([1, '/home', true]));
  expect(app.client.state.webViewState.value).toBe('idle');
});

test('a link to a page further down closes the screens above it', async () => {
  const app = await playApp();
  await app.go('/orders');
  await app.go('/orders/5');
  expect(await app.go('/home?from=order')).toBe(false);
  await waitFor(() => expect(app.sight()).toEqual([1, '/home?from=order', true]));
  expect(app.loads()).toBe(1);
});
