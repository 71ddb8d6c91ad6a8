/*
 * Checks how a transaction list is reloaded as one answer, by counting requests to a simulated
 * bank and comparing the rows with the cache. `reachesReader` in the query's context plays the
 * user's scroll position, and the tests change what it accepts between loads. They cover a reload
 * over several pages, one that fails midway, one that skips old rows, and two at once.
 */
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
  // Zero rows are enough at first, so the first load stops after one page of 20.
  let wanted = 0;
  const context: PagesContext = { reachesReader: ({ length }) => length >= wanted };
  const timeline = client.watchQuery({ query: GetTimelineV3Document, context });
  const shown = () =>
    client
      .readQuery({ query: GetTimelineV3Document })
      ?.business?.transactionFeedV3?.edges.map(({ cursor }) => cursor);
  await timeline.result();
  expect(shown()).toHaveLength(20);

  // Rows are loaded in pages of 20: 20 and 40 fall short of 50, and 60 reaches it. The set below
  // would be smaller than 60 if pages overlapped.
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
  // The first page succeeds and a later one fails. The reload must then fail as a whole, since
  // caching the first page alone would shorten the list.
  change({ operations: { GetTimelineV3: ['ok', 500] } });
  await expect(timeline.refetch()).rejects.toThrow();
  expect(shown()).toEqual(before);
});

test('of a very long list only the newest rows and those on screen are reloaded', async () => {
  const { sent } = connectBank();
  const client = createBankingApolloClient(aSession());
  let last: string | undefined;
  const context: PagesContext = {
    // Until `last` is set, loading goes on to 300 rows; afterwards it stops at the page that
    // contains that row.
    reachesReader: (edges) => (last ? edges.some(({ cursor }) => cursor === last) : !!edges[299]),
  };
  const query = GetTimelineV3Document;
  const timeline = client.watchQuery({ query, context });
  const { business } = (await timeline.result()).data;
  const feed = business?.transactionFeedV3;
  if (!feed) throw new Error('The bank sent no transactions');
  const { edges } = feed;
  last = edges[275]?.cursor;

  // As if a transaction had been made since, and another, which the user sees, had appeared late.
  const older = edges.filter((_, index) => index !== 0 && index !== 270);
  client.writeQuery({
    query,
    data: { business: { ...business, transactionFeedV3: { ...feed, edges: older } } },
  });
  sent.length = 0;
  const reloaded = (await timeline.refetch()).data.business?.transactionFeedV3?.edges;
  expect(reloaded).toEqual(edges.slice(0, reloaded?.length));
  expect(reloaded?.length).toBeGreaterThan(275);
  // Rows 0–19 differ from the cache because of the new row, so nothing is skipped yet. Rows 20–39
  // match, and the 200 cached rows 40–239 are skipped. Rows 240–259 and 260–279 are loaded, the
  // latter with row 275 and the late row 270.
  expect(sent).toHaveLength(4);
});

test('a list that is reloaded twice at once loads its pages once', async () => {
  const { sent } = connectBank();
  const client = createBankingApolloClient(aSession());
  const context: PagesContext = { reachesReader: ({ length }) => length >= 60 };
  const timeline = client.watchQuery({ query: GetTimelineV3Document, context });
  const answers = await Promise.all([timeline.refetch(), timeline.refetch()]);
  // Three pages of 20 make up the 60 rows; two separate reloads would need six requests.
  expect(sent).toHaveLength(3);
  // The list must not get shorter, which would scroll the user back to the top.
  for (const { data } of answers) expect(data.business?.transactionFeedV3?.edges).toHaveLength(60);
  const shown = client.readQuery({ query: GetTimelineV3Document });
  expect(shown?.business?.transactionFeedV3?.edges).toHaveLength(60);
});
