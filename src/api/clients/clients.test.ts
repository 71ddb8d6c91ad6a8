import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { ShopBetaFlagsDocument } from '#api/admin/shop';
import { GetNowScreenDocument } from '#api/banking/now';
import { DeleteTransferRecipientDocument } from '#api/banking/recipients';
import { FundaraAgreementDocument } from '#api/bankingDrovanneProxy/lending';
import { BusinessesOverviewDocument } from '#api/bankingPublic/businesses';
import { answerWith } from '../testing/servers';
import { aSession } from '../testing/session';
import {
  createAdminApolloClient,
  createBankingApolloClient,
  createBankingBusinessApolloClient,
  createBankingDrovanneProxyApolloClient,
  createBankingPublicApolloClient,
} from './clients';
import { createEmptyAccessToken } from './tokens';

const nothing = { data: { toravelAccount: null, deleteTransferRecipient: null } };

afterEach(() => deviceSimulator.reset());

test.each([
  [
    createAdminApolloClient,
    ShopBetaFlagsDocument,
    'POST harbor.ledgora.localhost/admin/api/2026-07/graphql?operation=ShopBetaFlags',
  ],
  [
    createBankingApolloClient,
    GetNowScreenDocument,
    'POST harbor.ledgora.localhost/admin/banking/graphql?operation=GetNowScreen',
  ],
  [
    createBankingBusinessApolloClient,
    GetNowScreenDocument,
    'POST banking.ledgora.localhost/banking/businesses/b%2F1%2B/graphql?operation=GetNowScreen',
  ],
  [
    createBankingPublicApolloClient,
    BusinessesOverviewDocument,
    'POST banking.ledgora.localhost/banking/graphql?operation=BusinessesOverview',
  ],
  [
    createBankingDrovanneProxyApolloClient,
    FundaraAgreementDocument,
    'POST banking.ledgora.localhost/drovanne/graphql?operation=FundaraAgreement',
  ],
])('%p sends to its own endpoint', async (createClient, query, address) => {
  const sent = answerWith(() => nothing);
  const client = createClient(aSession({ getBusinessPublicUuid: () => 'b/1+' }));
  await client.query({ query });
  expect(sent.map((operation) => operation.address)).toEqual([address]);
  expect(sent[0]?.headers.get('authorization')).toBe('Bearer first');
  expect(sent[0]?.headers.get('x-business-uuid')).toBe(
    createClient === createBankingDrovanneProxyApolloClient ? 'b/1+' : null,
  );
});

test('a mutation’s address says that it is one, and its headers have the current language and build', async () => {
  const sent = answerWith(() => nothing);
  const session = aSession();
  const client = createBankingApolloClient(session);
  const send = () =>
    client.mutate({
      mutation: DeleteTransferRecipientDocument,
      variables: { transferRecipientId: '7' },
    });

  await send();
  session.getAcceptLanguage = () => 'fr-CA';
  session.getUseUnstableCanary = () => true;
  await send();

  expect(sent[0]?.address).toMatch(/\?operation=DeleteTransferRecipient&type=mutation$/);
  expect(sent[0]?.headers.get('user-agent')).toBe(
    'Vendrix Banking/Android/1.0.0 (simulator/com.vendrix.banking/15) - Build 1',
  );
  expect(
    sent.map(({ headers }) => [
      headers.get('accept-language'),
      headers.get('vendrix-force-canary'),
    ]),
  ).toEqual([
    ['en-US', null],
    ['fr-CA', 'unstable'],
  ]);
});

test('an operation can name its business, and fails if that name is empty', async () => {
  const sent = answerWith(() => nothing);
  const client = createBankingBusinessApolloClient(aSession());
  const query = (businessPublicUuid: string) =>
    client.query({ query: GetNowScreenDocument, context: { businessPublicUuid } });

  await query('b-2');
  await expect(query('')).rejects.toThrow(
    'Business-scoped GraphQL request "GetNowScreen" has no business public UUID',
  );
  expect(sent.map(({ address }) => address)).toEqual([
    expect.stringContaining('/banking/businesses/b-2/graphql'),
  ]);
});

test.each([
  [createAdminApolloClient, 402, 1],
  [createBankingApolloClient, 402, 1],
  [createBankingApolloClient, 500, 0],
])(
  'a store that has to pay first causes a warning: %p, %i',
  async (createClient, status, warnings) => {
    const warn = jest.spyOn(Observability.logger, 'warn');
    answerWith(() => Response.json({}, { status }));
    await expect(
      createClient(aSession()).query({ query: GetNowScreenDocument }),
    ).rejects.toBeDefined();
    expect(warn.mock.calls).toEqual(
      Array(warnings).fill([expect.objectContaining({ message: 'Payment required (402)' })]),
    );
    warn.mockRestore();
  },
);

test('nothing is sent after a logout or without a shop', async () => {
  const sent = answerWith(() => nothing);
  const loggedOut = aSession({ getBearerToken: async () => createEmptyAccessToken() });
  const withoutShop = aSession({
    getDestinationDomain() {
      throw new Error('Shop domain is not set yet');
    },
  });
  const ask = (session: typeof loggedOut) =>
    createBankingApolloClient(session).query({ query: GetNowScreenDocument });

  await expect(ask(loggedOut)).rejects.toThrow('Account logged out.');
  await expect(ask(withoutShop)).rejects.toThrow('Shop domain is not set yet');
  expect(sent).toEqual([]);
});
