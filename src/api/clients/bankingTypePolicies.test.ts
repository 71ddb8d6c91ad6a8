import { InMemoryCache } from '@apollo/client';
import { deviceSimulator } from '@ledgora/platform';
import { parse } from 'graphql';
import { GetCardV3Document, GetViewerCardIdsDocument } from '#api/banking/cards';
import { GetTimelineV3Document, SearchTimelineV3Document } from '#api/banking/transactions';
import type { GetTimelineV3Query } from '..';
import { connectBank } from '../testing/servers';
import { aSession } from '../testing/session';
import { bankingTypePolicies } from './bankingTypePolicies';
import { createBankingApolloClient } from './clients';

afterEach(() => deviceSimulator.reset());

test('pages of the timeline join into one list, apart from those of searches and of a card', async () => {
  const { sent } = connectBank();
  const client = createBankingApolloClient(aSession());
  const titles = (data: GetTimelineV3Query | null) =>
    data?.business?.transactionFeedV3?.edges.map(({ node }) => node.display.title);
  const fresh = { fetchPolicy: 'network-only' } as const;
  const twoPages = await client.query({
    query: GetTimelineV3Document,
    variables: { first: 40 },
    fetchPolicy: 'no-cache',
  });

  const timeline = client.watchQuery({ query: GetTimelineV3Document });
  const { data } = await timeline.result();
  await timeline.fetchMore({
    variables: { after: data.business?.transactionFeedV3?.pageInfo.endCursor },
  });
  for (const description of ['Casco', 'Pier'])
    await client.query({ query: SearchTimelineV3Document, variables: { description }, ...fresh });
  const ids = await client.query({ query: GetViewerCardIdsDocument });
  for (const { id } of ids.data.business?.userCardHolder?.bankingCards ?? [])
    await client.query({ query: GetCardV3Document, variables: { cardId: id }, ...fresh });

  expect(sent.slice(1, 5).map(({ variables }) => variables.first)).toEqual([20, 20, 20, 20]);
  const shown = titles(client.readQuery({ query: GetTimelineV3Document }));
  expect(shown).toHaveLength(40);
  expect(shown).toEqual(titles(twoPages.data));
  const search = { query: SearchTimelineV3Document, variables: { description: 'Casco' } };
  const found = titles(client.readQuery(search));
  expect(found?.length).toBeGreaterThan(0);
  expect(found?.every((title) => /casco/i.test(title))).toBe(true);
});

test('a page that arrives after its list was reloaded leaves no gap in it', () => {
  const cache = new InMemoryCache({ typePolicies: bankingTypePolicies });
  const query = parse(`query ($after: String) { business { id transactionFeedV3(after: $after) {
    edges { cursor node { id } } pageInfo { endCursor hasNextPage }
  } } }`);
  const row = (id: string) => ({ cursor: id, node: { __typename: 'TransactionV3', id } });
  const receive = (after: string | undefined, ...ids: string[]) => {
    const pageInfo = { endCursor: ids.at(-1), hasNextPage: true };
    const transactionFeedV3 = { edges: ids.map(row), pageInfo };
    const business = { __typename: 'Business', id: '1', transactionFeedV3 };
    cache.writeQuery({ query, variables: { after }, data: { business } });
  };

  receive(undefined, 'c', 'd');
  receive('d', 'e', 'f');
  // Two payments arrive and the list is refreshed while the page after "f" loads.
  receive(undefined, 'a', 'b');
  receive('f', 'g', 'h');

  const { edges, pageInfo } = cache.readQuery<any>({ query }).business.transactionFeedV3;
  expect(edges.map(({ cursor }: { cursor: string }) => cursor)).toEqual(['a', 'b']);
  expect(pageInfo.endCursor).toBe('b');
});

test('a card keeps its transactions when a later response has no list', () => {
  const cache = new InMemoryCache({ typePolicies: bankingTypePolicies });
  const query = parse(
    `{ business { id transactionFeedV3(cardId: "7") { edges { node { id } } } } }`,
  );
  const receive = (transactionFeedV3: object | null) =>
    cache.writeQuery({
      query,
      data: { business: { __typename: 'Business', id: '1', transactionFeedV3 } },
    });
  receive({ edges: [{ node: { __typename: 'TransactionV3', id: 'a' } }] });
  receive(null);
  expect(cache.readQuery<any>({ query }).business.transactionFeedV3?.edges).toHaveLength(1);
});

const delivery = (status: string, deliveryAddress: object) => ({
  __typename: 'CardDeliveryDetails',
  status,
  deliveryAddress: { __typename: 'Address', ...deliveryAddress },
});
const linkedBy =
  (__typename: string) =>
  (...linkedTransactions: object[]) => ({
    __typename,
    linkedTransactions: linkedTransactions.map((link) => ({ __typename: 'Link', ...link })),
  });
const reversal = linkedBy('DebitReversalMetadata');
const wire = linkedBy('TransferMetadata');
const refund = { __typename: 'TransactionV3', id: 't2' };

test.each([
  {
    what: 'a card keeps the delivery address that its list does not ask for',
    type: 'BankingCard',
    details: [
      'deliveryDetails { status deliveryAddress { address1 city } }',
      { deliveryDetails: delivery('pending', { address1: '1 Pier St', city: 'Portland' }) },
    ],
    row: [
      'deliveryDetails { status deliveryAddress { address1 } }',
      { deliveryDetails: delivery('shipped', { address1: '2 Pier St' }) },
    ],
    kept: { deliveryDetails: delivery('shipped', { address1: '2 Pier St', city: 'Portland' }) },
  },
  {
    what: 'a reversal keeps the transaction that it reverses',
    type: 'TransactionV3',
    details: [
      'metadata { linkedTransactions { relation transaction { id } } }',
      { metadata: reversal({ relation: 'REVERSES', transaction: refund }) },
    ],
    row: [
      'metadata { linkedTransactions { relation } }',
      { metadata: reversal({ relation: 'REVERSES' }) },
    ],
    kept: { metadata: reversal({ relation: 'REVERSES', transaction: refund }) },
  },
  {
    what: 'a wire keeps the transaction that is its fee',
    type: 'TransactionV3',
    details: [
      'metadata { linkedTransactions { relation transaction { id } } }',
      { metadata: wire({ relation: 'WIRE_TRANSFER_FEE', transaction: refund }) },
    ],
    row: [
      'metadata { linkedTransactions { relation } }',
      { metadata: wire({ relation: 'WIRE_TRANSFER_FEE' }) },
    ],
    kept: { metadata: wire({ relation: 'WIRE_TRANSFER_FEE', transaction: refund }) },
  },
  {
    what: 'newer details of a reversal replace the older ones',
    type: 'TransactionV3',
    details: [
      'metadata { linkedTransactions { relation transaction { id } } }',
      { metadata: reversal({ relation: 'REVERSES', transaction: refund }) },
    ],
    row: [
      'metadata { linkedTransactions { relation transaction { id } } }',
      { metadata: reversal({ relation: 'FEE_REVERSAL', transaction: refund }) },
    ],
    kept: { metadata: reversal({ relation: 'FEE_REVERSAL', transaction: refund }) },
  },
] as const)('$what', ({ type, details, row, kept }) => {
  const cache = new InMemoryCache({ typePolicies: bankingTypePolicies });
  const select = (selection: string) => parse(`fragment f on ${type} { id ${selection} }`);
  const object = { __typename: type, id: '1' };
  for (const [selection, data] of [details, row])
    cache.writeFragment({ fragment: select(selection), data: { ...object, ...data } });
  expect(cache.readFragment({ id: `${type}:1`, fragment: select(details[0]) })).toEqual({
    ...object,
    ...kept,
  });
});
