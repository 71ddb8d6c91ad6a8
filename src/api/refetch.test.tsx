/*
 * Renders query hooks with a real banking client against a simulated bank, and checks what the
 * refetch hooks send and what they do when a request fails. Each test mounts its queries and the
 * refetch function together, because only watched queries are refetched. The list of sent requests
 * shows what was asked again, and a spy on the logger shows which failures were swallowed.
 */
import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { useGetAccountBalanceChartQuery } from '#api/banking/accounts';
import { RecipientsScreenDocument, useRecipientsScreenQuery } from '#api/banking/recipients';
import { useGetCashflowTimelineChartQuery, useGetTimelineV3Query } from '#api/banking/transactions';
import { BankingApolloClientProvider } from './banking/context';
import {
  getAccountBalanceChartDateRange,
  getCashflowTimelineChartDateRange,
} from './chartDateRanges';
import { createBankingApolloClient } from './clients/clients';
import { useRefetchAfterMutation, useRefetchTransactionQueries } from './refetch';
import { connectBank } from './testing/servers';
import { aSession } from './testing/session';

function renderScreens<Result>(useScreens: () => Result) {
  const client = createBankingApolloClient(aSession());
  const wrapper = ({ children }: PropsWithChildren) => (
    <BankingApolloClientProvider client={client}>{children}</BankingApolloClientProvider>
  );
  // `screens.current` is replaced on every render, so tests read it anew and don't keep a copy.
  return { screens: renderHook(useScreens, { wrapper }).result };
}

afterEach(() => {
  deviceSimulator.reset();
  jest.restoreAllMocks();
});

test('a refresh refetches the queries on the screen, and charts up to the new day', async () => {
  // One minute before midnight UTC, so that the chart is first drawn with a range that ends on 28
  // February.
  deviceSimulator.clock.set('2026-02-28T23:59:00Z');
  const { sent } = connectBank();
  const { screens } = renderScreens(() => ({
    timeline: useGetTimelineV3Query(),
    chart: useGetAccountBalanceChartQuery({
      variables: { accountIds: ['1'], ...getAccountBalanceChartDateRange() },
    }),
    recipients: useRecipientsScreenQuery(),
    refetch: useRefetchTransactionQueries(),
  }));
  await waitFor(() => expect(sent).toHaveLength(3));
  await waitFor(() => expect(screens.current.timeline.data).toBeDefined());

  deviceSimulator.clock.set('2026-03-01T00:01:00Z');
  // Emptied in place, because the simulated bank goes on adding to this same array.
  sent.length = 0;
  await act(() => screens.current.refetch());

  // The recipients query is on the screen too, but it isn't among the transaction queries and so
  // isn't sent again. The chart's account is kept while its dates move on to 1 March.
  expect(sent.map(({ operationName, variables }) => [operationName, variables])).toEqual([
    ['GetTimelineV3', { first: 20 }],
    [
      'GetAccountBalanceChart',
      { accountIds: ['1'], startDate: '2026-01-31', endDate: '2026-03-01' },
    ],
  ]);
});

test('a chart that fails to load doesn’t stop the refresh of the other queries', async () => {
  const logged = jest.spyOn(Observability.logger, 'error');
  const { change } = connectBank();
  const { screens } = renderScreens(() => ({
    timeline: useGetTimelineV3Query(),
    chart: useGetCashflowTimelineChartQuery({ variables: getCashflowTimelineChartDateRange() }),
    refetch: useRefetchTransactionQueries(),
  }));
  // The chart must have loaded once before its operation is made to fail, so that the logged error
  // comes from the refresh.
  await waitFor(() => expect(screens.current.chart.data).toBeDefined());

  change({ operations: { GetCashflowTimelineChart: 500 } });
  // This resolves although the chart fails, as `refetchChartQuery` logs the error and doesn't pass
  // it on.
  await act(() => screens.current.refetch());
  expect(logged.mock.calls.map(([{ tags, message }]) => [tags, message])).toEqual([
    [
      ['useRefetchTransactionQueries', 'GetCashflowTimelineChart'],
      'Chart refetch failed during shared transaction refresh',
    ],
  ]);
});

test('a refresh after a mutation asks anew, even while an older request is in flight', async () => {
  const { sent } = connectBank();
  const { screens } = renderScreens(() => ({
    recipients: useRecipientsScreenQuery(),
    refetchAfterMutation: useRefetchAfterMutation(),
  }));
  const refresh = { tags: ['useDeleteRecipient'], include: [RecipientsScreenDocument] };
  // Nothing waits for the first answer here. If the refresh joined the request in flight, only one
  // would be sent, and its answer might predate the mutation.
  await act(() => screens.current.refetchAfterMutation(refresh));
  expect(sent).toHaveLength(2);
});

test('a failed refresh after a mutation is only logged', async () => {
  const logged = jest.spyOn(Observability.logger, 'error');
  connectBank();
  const { screens } = renderScreens(() => ({
    recipients: useRecipientsScreenQuery(),
    refetchAfterMutation: useRefetchAfterMutation(),
  }));
  await waitFor(() => expect(screens.current.recipients.data).toBeDefined());

  // Switched off only after the first load, so that the refresh alone fails.
  deviceSimulator.network.set('off');
  const refresh = { tags: ['useDeleteRecipient'], include: [RecipientsScreenDocument] };
  // If the hook passed the error on, this line would throw and the test would fail before the log
  // is checked.
  await act(() => screens.current.refetchAfterMutation(refresh));
  expect(logged.mock.calls.map(([{ tags }]) => tags)).toEqual([['useDeleteRecipient']]);
});
