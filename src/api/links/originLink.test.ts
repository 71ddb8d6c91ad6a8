/*
 * Checks that a request stays with the shop and business in which it began, even if the user
 * switches before it is repeated or answered. The session reads a changeable place, and either the
 * step-up or the simulated server changes it midway. Two tests compare the addresses or headers of
 * both attempts; the last one looks for traces of a late answer in the cache.
 */
import { deviceSimulator } from '@ledgora/platform';
import { GetBusinessScopeDocument } from '#api/banking/business';
import { BankingLockCardDocument } from '#api/banking/cards';
import { FundaraAgreementDocument } from '#api/bankingDrovanneProxy/lending';
import {
  createBankingApolloClient,
  createBankingBusinessApolloClient,
  createBankingDrovanneProxyApolloClient,
} from '../clients/clients';
import { answerWith, refusal, rejectedToken } from '../testing/servers';
import { aSession } from '../testing/session';

afterEach(() => deviceSimulator.reset());

/** A user who switches the shop and the business at any moment. */
function aSwitchingUser() {
  // The getters read this at each call, so a link that asks the session again after the switch
  // would get `second`.
  let place = 'first';
  const session = aSession({
    getDestinationDomain: () => `${place}.ledgora.localhost`,
    getBusinessPublicUuid: () => place,
    // The switch happens during the step-up, between the refused attempt and its repetition.
    async getStepUpToken() {
      place = 'second';
      return {};
    },
  });
  const switchBusiness = () => {
    place = 'second';
  };
  return { session, switchBusiness };
}
const stale = () => ({ errors: [refusal('STALE_AUTHENTICATION')] });

// One client names the place by the shop's host, the other by the business in the path, so both
// forms are checked.
test.each([
  [createBankingApolloClient, 'first.ledgora.localhost/admin/banking/graphql'],
  [createBankingBusinessApolloClient, '/banking/businesses/first/graphql'],
])(
  '%p: after a step-up, a card is locked in the business where the user asked for it',
  async (create, address) => {
    const sent = answerWith(stale);
    const client = create(aSwitchingUser().session);
    await client.mutate({ mutation: BankingLockCardDocument, variables: { cardId: '1' } });
    expect(sent.map((operation) => operation.address)).toEqual([
      expect.stringContaining(address),
      expect.stringContaining(address),
    ]);
  },
);

test('a new token does not carry a request to the next business', async () => {
  const { session, switchBusiness } = aSwitchingUser();
  const sent = answerWith(() => {
    switchBusiness();
    return rejectedToken();
  });
  const client = createBankingDrovanneProxyApolloClient(session);
  // The repeated request is rejected too, and only the headers matter here.
  await client.query({ query: FundaraAgreementDocument }).catch(() => {});
  expect(sent.map(({ headers }) => headers.get('x-business-uuid'))).toEqual(['first', 'first']);
});

test('a query that is answered after a switch does not reach the cache', async () => {
  const { session, switchBusiness } = aSwitchingUser();
  answerWith(() => {
    switchBusiness();
    return { data: { business: { __typename: 'Business', id: '5101' } } };
  });
  const client = createBankingBusinessApolloClient(session);
  const query = client.query({ query: GetBusinessScopeDocument, fetchPolicy: 'network-only' });
  await expect(query).rejects.toThrow('has left the business');
  // An empty cache shows that the answer was stopped before it was written, not merely hidden from
  // the caller.
  expect(client.extract()).toEqual({});
});
