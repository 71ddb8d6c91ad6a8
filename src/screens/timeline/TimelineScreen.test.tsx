import { AppRefreshControl, List } from '@ledgora/design-kit';
import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { businessOf, eventsOf, holdRequests, openInApp, typeAndSave } from '#testing';

const timeline = { screen: 'Timeline' };
const andina = 'Andina Green Coffee';
const todays = 'Northeast Espresso Repair';

async function pull(trackingName: string) {
  const controls = screen.UNSAFE_getAllByType(AppRefreshControl);
  const control = controls.find(({ props }) => props.trackingName === trackingName);
  if (control) await fireEvent(control, 'refresh');
}

const search = (text: string) => typeAndSave('Search', text);

afterEach(() => jest.restoreAllMocks());

test('a business without history says so, and has nothing to search', async () => {
  await openInApp('Main', timeline, { business: 'Harbor Roastery' });
  expect(await screen.findByText('No transactions to show')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Search' })).not.toBeOnTheScreen();
  await waitFor(() => expect(screen.queryByText('Cash')).not.toBeOnTheScreen());
});

test('a row shows the amount and the current name of its account', async () => {
  await openInApp('Main', timeline, {
    prepare({ service }) {
      const { ledger } = businessOf(service);
      const transfer = ledger.entries.find((entry) => entry.title === todays);
      const record = (title: string, accountId: string, cents: number) =>
        ledger.record({
          ...transfer,
          title,
          accountId,
          cents,
          settlesIn: 0,
          date: undefined,
        } as never);
      Object.assign(ledger.account('7301188') ?? {}, { successorId: '7242039' });
      record('Casco Bay Ferry', '6118402', -31_00);
      record('Peaks Island Signs', '7242039', -45_50);
      record('Old Port Locksmith', '7301188', -8_00);
    },
  });
  for (const [title, amount, account] of [
    ['Casco Bay Ferry', '-$31.00', 'Main ···· 7740'],
    ['Peaks Island Signs', '-$45.50', 'Payroll ···· 0917'],
    ['Old Port Locksmith', '-$8.00', 'Payroll'],
  ] as const) {
    const row = within(await screen.findByRole('button', { name: `${title}, ${amount}` }));
    expect(row.getByText(`Outbound transfer · ${account}`)).toBeOnTheScreen();
  }
  await fireEvent.press(screen.getByRole('button', { name: /^Casco Bay Ferry/ }));
  expect(await screen.findByLabelText(/^From, Main, .*, ·· 7740$/)).toBeOnTheScreen();
});

test('a failed search can be tried again, and its text is kept out of the log', async () => {
  const logged = jest.spyOn(Observability.logger, 'error');
  const { change } = await openInApp('Main', timeline, {
    prepare({ change, service }) {
      change({ operations: { SearchTimelineV3: 500 } });
      const { ledger } = businessOf(service);
      ledger.record({ ...ledger.entries[0], title: 'Andino Imports' } as never);
    },
  });
  await fireEvent.press(await screen.findByRole('button', { name: 'Search', disabled: false }));
  await search('Andina');
  const retry = await screen.findByRole('button', { name: 'Retry' });
  const lines = logged.mock.calls.filter(([{ tags }]) => tags.includes('TimelineScreen'));
  expect(lines).toHaveLength(1);
  expect(JSON.stringify(lines)).not.toContain('Andina');

  change({ operations: {} });
  await fireEvent.press(retry);
  expect((await screen.findAllByText(andina)).length).toBeGreaterThan(0);
  expect(screen.queryByText('Andino Imports')).not.toBeOnTheScreen();
});

test('only the answer to the latest text is shown', async () => {
  const { service } = await openInApp('Main', timeline);
  await fireEvent.press(await screen.findByRole('button', { name: 'Search', disabled: false }));
  const firstSearch = holdRequests(service, 'Andina');

  await search('Andina');
  await search('Portland Parking');
  expect((await screen.findAllByText('City of Portland Parking')).length).toBeGreaterThan(0);
  firstSearch.letGo();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(screen.queryByText(andina)).not.toBeOnTheScreen();
});

test('a second refresh shows new transactions even while the first is still loading', async () => {
  const { service } = await openInApp('Main', timeline);
  await screen.findAllByText(todays);
  let refreshes = 0;
  deviceSimulator.network.connect(async (request) => {
    const isFirst = request.url.includes('=GetTimelineV3') && ++refreshes === 1;
    const answer = await service.fetch(request);
    return isFirst ? new Promise(() => {}) : answer;
  });
  await pull('TransactionListPullToRefresh');
  await waitFor(() => expect(refreshes).toBe(1));

  const { ledger } = businessOf(service);
  ledger.record({ ...ledger.entries[0], title: 'Casco Bay Ferry' } as never);
  await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
  await screen.findByText('Payroll');
  await pull('WalletScreenPullToRefresh');
  await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  expect(await screen.findByText('Casco Bay Ferry')).toBeOnTheScreen();
});

test('transactions stay when the response to a refresh has no list', async () => {
  const { service } = await openInApp('Main', timeline);
  await screen.findAllByText(todays);
  let count = 0;
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('=GetTimelineV3')) count++;
    const answer = await service.fetch(request);
    if (!request.url.includes('=GetTimelineV3')) return answer;
    const { data } = await answer.json();
    return Response.json({ data: { business: { ...data.business, transactionFeedV3: null } } });
  });
  await pull('TransactionListPullToRefresh');
  expect(await screen.findByText(/^Couldn't refresh/)).toBeOnTheScreen();
  expect(screen.getAllByText(todays)).not.toHaveLength(0);
  // Without a list there is nothing to add a page to.
  const lists = screen.UNSAFE_getAllByType(List);
  await act(async () => lists.forEach(({ props }) => props.onEndReached?.()));
  expect(count).toBe(1);
});

test('an empty search bar closes when the user leaves; one with results stays open', async () => {
  await openInApp('Main', timeline);
  const leaveAndReturn = async () => {
    await fireEvent.press(screen.getByRole('tab', { name: 'Wallet' }));
    await fireEvent.press(screen.getByRole('tab', { name: 'Timeline' }));
  };
  await fireEvent.press(await screen.findByRole('button', { name: 'Search', disabled: false }));
  await leaveAndReturn();
  await fireEvent.press(await screen.findByRole('button', { name: 'Search' }));
  await search('Portland Parking');
  await waitFor(() => expect(screen.queryByText(todays)).not.toBeOnTheScreen());
  await leaveAndReturn();
  expect(screen.getByRole('button', { name: 'Close search' })).toBeOnTheScreen();

  await act(async () => deviceSimulator.backButton.press());
  expect((await screen.findAllByText(todays)).length).toBeGreaterThan(0);
  expect(await screen.findByRole('button', { name: 'Search' })).toBeOnTheScreen();
});

test('the phone’s Back closes the search before it leaves the tab', async () => {
  await openInApp('Main', timeline);
  await fireEvent.press(await screen.findByRole('button', { name: 'Search', disabled: false }));
  await act(async () => deviceSimulator.backButton.press());
  expect(await screen.findByRole('button', { name: 'Search' })).toBeOnTheScreen();
  expect(screen.queryByLabelText('Close search')).not.toBeOnTheScreen();
  expect(screen.getByRole('tab', { name: 'Timeline' })).toBeSelected();
});

test('a chart that fails leaves the list alone and can be reloaded', async () => {
  const { service, change } = await openInApp('Main', timeline, {
    prepare: ({ change }) => change({ operations: { GetCashflowTimelineChart: 500 } }),
  });
  const reload = await screen.findByRole('button', { name: 'Reload chart data' });
  expect(screen.getAllByText(todays).length).toBeGreaterThan(0);
  change({ operations: {} });
  await fireEvent.press(reload);
  expect(await screen.findByRole('image', { name: 'Cash' })).toBeOnTheScreen();
  const dollars = businessOf(service).ledger.balance() / 100;
  const today = dollars.toLocaleString('en-US', { style: 'currency', currency: 'USD' });
  expect(screen.getByText(today)).toBeOnTheScreen();
});

test('a tap on the chart neither opens nor reports a row that has scrolled behind it', async () => {
  const { service } = await openInApp('Main', timeline);
  expect(await screen.findByRole('image', { name: 'Cash' })).toBeOnTheScreen();
  const [row] = await screen.findAllByRole('button', { name: new RegExp(`^${todays}`) });
  const tapAt = async (pageY: number) => {
    if (row) await fireEvent.press(row, { nativeEvent: { pageY } });
    return navigationRef.getCurrentRoute()?.name;
  };
  expect(await tapAt(100)).toBe('Timeline');
  expect(await tapAt(300)).toBe('TransactionDetails');
  const pressedRows = async () =>
    (await eventsOf(service, 'jorv_mobile_interaction/2.0')).filter((event) =>
      Object.values(event).includes('TransactionCell'),
    );
  await waitFor(async () => expect(await pressedRows()).toHaveLength(1));
});

test('on a phone on its side the chart scrolls with the list', async () => {
  await openInApp('Main', timeline);
  const chartIn = async (window: { width: number; height: number }) => {
    await act(async () => deviceSimulator.windowSize.set(window));
    const chart = await screen.findByRole('image', { name: 'Cash' });
    return screen
      .UNSAFE_getAllByType(List)
      .some((list) => within(list).queryByRole('image', { name: 'Cash' }) === chart);
  };
  expect(await chartIn({ width: 412, height: 915 })).toBe(false);
  expect(await chartIn({ width: 915, height: 412 })).toBe(true);
});
