import { InMemoryCache } from '@apollo/client';
import { deviceSimulator } from '@ledgora/platform';
import { parse } from 'graphql';
import { GetTimelineV3Document, SearchTimelineV3Document } from '#api/banking/transactions';
import type { GetTimelineV3Query } from '..';
import { connectSampleBank } from '../testing/servers';
import { aSession } from '../testing/session';
import { bankingTypePolicies } from './bankingTypePolicies';
import { createBankingApolloClient } from './clients';

afterEach(() => deviceSimulator.reset());

test('pages of the timeline join into one list, apart from the lists of searches', async () => {
  const sent = connectSampleBank();
  const client = createBankingApolloClient(aSession());
  const titles = (data: GetTimelineV3Query | null) =>
    data?.business?.transactionFeedV3?.edges.map(({ node }) => node.display.title);

  const timeline = client.watchQuery({ query: GetTimelineV3Document });
  const { data } = await timeline.result();
  await timeline.fetchMore({
    variables: { after: data.business?.transactionFeedV3?.pageInfo.endCursor },
  });
  for (const description of ['Roasters 7', 'Roasters 58'])
    await client.query({
      query: SearchTimelineV3Document,
      variables: { description },
      fetchPolicy: 'network-only',
    });

  expect(sent.map(({ variables }) => variables.first)).toEqual([20, 20, 20, 20]);
  expect(titles(client.readQuery({ query: GetTimelineV3Document }))).toEqual(
    Array.from({ length: 40 }, (_, index) => `Harbor Roasters ${index}`),
  );
  const search = { query: SearchTimelineV3Document, variables: { description: 'Roasters 58' } };
  expect(titles(client.readQuery(search))).toEqual(['Harbor Roasters 58']);
});

const delivery = (status: string, deliveryAddress: object) => ({
  __typename: 'CardDeliveryDetails',
  status,
  deliveryAddress: { __typename: 'Address', ...deliveryAddress },
});
const reversal = (...linkedTransactions: object[]) => ({
  __typename: 'DebitReversalMetadata',
  linkedTransactions: linkedTransactions.map((link) => ({ __typename: 'Link', ...link })),
});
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
