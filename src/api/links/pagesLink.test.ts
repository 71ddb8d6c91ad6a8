import { deviceSimulator } from '@ledgora/platform';
import { GetTimelineV3Document } from '#api/banking/transactions';
import { createBankingApolloClient } from '../clients/clients';
import { connectBank } from '../testing/servers';
import { aSession } from '../testing/session';
import type { PagesContext } from './pagesLink';

afterEach(() => deviceSimulator.reset());

test('a list is reloaded down to the user’s position, or stays as it was', async () => {
  const { sent, change } = connectBank();
  const client = createBankingApolloClient(aSession());
  let wanted = 0;
  const context: PagesContext = { reachesReader: ({ length }) => length >= wanted };
  const timeline = client.watchQuery({ query: GetTimelineV3Document, context });
  const shown = () =>
    client
      .readQuery({ query: GetTimelineV3Document })
      ?.business?.transactionFeedV3?.edges.map(({ cursor }) => cursor);
  await timeline.result();
  expect(shown()).toHaveLength(20);

  wanted = 50;
  await timeline.refetch();
  expect(new Set(shown()).size).toBe(60);
  expect(sent.map(({ variables }) => [variables.first, variables.after])).toEqual([
    [20, undefined],
    [20, undefined],
    [20, shown()?.[19]],
    [20, shown()?.[39]],
  ]);

  const before = shown();
  change({ operations: { GetTimelineV3: ['ok', 500] } });
  await expect(timeline.refetch()).rejects.toThrow();
  expect(shown()).toEqual(before);
});

test('settled rows below an unchanged page aren’t loaded again', async () => {
  const { sent } = connectBank();
  const client = createBankingApolloClient(aSession());
  const context: PagesContext = { reachesReader: ({ length }) => length >= 200 };
  const query = GetTimelineV3Document;
  const timeline = client.watchQuery({ query, context });
  const { data } = await timeline.result();
  expect(sent).toHaveLength(10);

  // As if the newest transaction had been made since.
  const { business } = data;
  const feed = business?.transactionFeedV3;
  const older = feed && { ...feed, edges: feed.edges.slice(1) };
  client.writeQuery({
    query,
    data: { business: business && { ...business, transactionFeedV3: older } },
  });
  sent.length = 0;
  expect((await timeline.refetch()).data).toEqual(data);
  expect(sent).toHaveLength(2);
});

test('a list that is reloaded twice at once loads its pages once', async () => {
  const { sent } = connectBank();
  const client = createBankingApolloClient(aSession());
  const context: PagesContext = { reachesReader: ({ length }) => length >= 60 };
  const timeline = client.watchQuery({ query: GetTimelineV3Document, context });
  const answers = await Promise.all([timeline.refetch(), timeline.refetch()]);
  expect(sent).toHaveLength(3);
  // The list must not get shorter, which would scroll the user back to the top.
  for (const { data } of answers) expect(data.business?.transactionFeedV3?.edges).toHaveLength(60);
  const shown = client.readQuery({ query: GetTimelineV3Document });
  expect(shown?.business?.transactionFeedV3?.edges).toHaveLength(60);
});
