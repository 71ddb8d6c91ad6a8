import type { Controls } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { changeAnswers, holdRequests, openInApp } from '#testing';
import { formatBillingAddress } from './formatBillingAddress';

const virtual = { cardId: '8841936' };
const failure = 'Something went wrong loading card details. Please try again.';
const page = () => navigationRef.getCurrentRoute()?.name;
const cardPage = () => waitFor(() => deviceSimulator.webViews.page('card_details'));
const say = async (text: string, options?: { from: string }) => {
  const shown = await cardPage();
  await act(async () => shown.post(text, options));
};

/** Opens the sheet, and collects the statuses that it reports to analytics. */
async function openReported(controls: Partial<Controls> = {}) {
  const reported: unknown[] = [];
  await openInApp('CardDetails', virtual, {
    prepare({ service, change }) {
      change(controls);
      deviceSimulator.network.connect(async (request) => {
        const body = request.url.endsWith('/v1/produce') ? await request.clone().json() : {};
        if (/view_card_number/.test(JSON.stringify(body))) reported.push(body.payload.status);
        return service.fetch(request);
      });
    },
  });
  return reported;
}

test('the card number is shown once its page is ready', async () => {
  const reported = await openReported();
  await say('ready', { from: 'https://elsewhere.example' });
  await say('almost ready');
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await say('ready');
  expect(screen.queryByLabelText('Loading')).not.toBeOnTheScreen();
  expect(screen.getByText('214 Commercial Street\nPortland, ME 04101')).toBeOnTheScreen();
  expect(reported).toEqual(['success']);
});

test('the card number comes back after the system has ended its page, while the user was in another app', async () => {
  await openReported();
  await say('ready');
  const { url } = await cardPage();
  deviceSimulator.appState.set('background');
  await act(async () => deviceSimulator.webViews.page('card_details').endProcess());
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  expect(deviceSimulator.webViews.all('card_details')).toHaveLength(0);

  await act(async () => deviceSimulator.appState.set('active'));
  // The former address works only once.
  expect((await cardPage()).url).not.toBe(url);
  await say('ready');
  expect(screen.queryByLabelText('Loading')).not.toBeOnTheScreen();
  expect(screen.queryByText(failure)).not.toBeOnTheScreen();
});

test('a page whose process ends before it shows the number is not replaced again and again', async () => {
  const reported = await openReported();
  const shown = await cardPage();
  await act(async () => shown.endProcess());
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  await waitFor(() => expect(page()).toBe('Now'));
  expect(reported).toEqual(['success']);
});

test.each<[string, Partial<Controls>, string]>([
  ['the page fails', { files: { cardNumber: [500] } }, 'success'],
  [
    'the bank gives no key',
    { operations: { BankingCreateCardDetailsEncryptedKey: ['cut'] } },
    'error',
  ],
])('when %s, the sheet closes with an error message', async (_name, controls, status) => {
  const reported = await openReported(controls);
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  await waitFor(() => expect(page()).toBe('Now'));
  expect(reported).toEqual([status]);
});

test('without a card number the billing address stays, and no spinner', async () => {
  await openInApp('CardDetails', virtual, {
    prepare: ({ service }) =>
      changeAnswers(service, 'BankingCreateCardDetailsEncryptedKey', ({ data }) => {
        data.bankingCreateCardDetailsEncryptedKey.encryptedKey = null;
      }),
  });
  await screen.findByText(failure);
  expect(screen.getByText('Billing address')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Loading')).not.toBeOnTheScreen();
});

test('the sheet closes if the card number doesn’t load within a minute that the user spends in the app', async () => {
  let letGo = () => {};
  await openInApp('CardDetails', virtual, {
    prepare({ service, change }) {
      change({ files: { cardNumber: ['stalled'] } });
      letGo = holdRequests(service, 'operation=BankingCreateCardDetailsEncryptedKey').letGo;
    },
  });
  await screen.findByText('Billing address');
  jest.useFakeTimers();
  letGo();
  await cardPage();
  await act(async () => deviceSimulator.appState.set('background'));
  await act(async () => jest.advanceTimersByTime(61_000));
  await act(async () => deviceSimulator.appState.set('active'));
  await act(async () => jest.advanceTimersByTime(59_000));
  expect(page()).toBe('CardDetails');
  await act(async () => jest.advanceTimersByTime(1_000));
  expect(page()).toBe('Now');
});
afterEach(() => jest.useRealTimers());

test('the user can retry when the billing address failed to load', async () => {
  await openInApp('CardDetails', virtual, {
    prepare: ({ change }) => change({ operations: { GetCardHolderDetails: [500] } }),
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Retry' }));
  expect(await screen.findByText('Billing address')).toBeOnTheScreen();
});

test.each([
  ['physical', '8841207'],
  ['locked virtual', '8841950'],
])('the number of a %s card is not requested', async (_kind, cardId) => {
  await openInApp('CardDetails', { cardId });
  await screen.findByText('Billing address');
  // The spinner would be visible from the start.
  expect(screen.queryByLabelText('Loading')).not.toBeOnTheScreen();
});

test.each([
  [
    { address1: '1 Main St', address2: 'Unit 2', city: 'Boston', province: 'MA', zip: '02108' },
    '1 Main St\nUnit 2\nBoston, MA 02108',
  ],
  [{ address1: '1 Main St', city: 'Boston', zip: '02108' }, '1 Main St\nBoston 02108'],
  [{ zip: '02108' }, '\n02108'],
  [{ address1: '1 Main St', address2: '', province: null }, '1 Main St\n'],
])('%j is formatted as on a letter', (address, text) => {
  expect(formatBillingAddress(address)).toBe(text);
});
