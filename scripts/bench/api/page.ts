import { AccessToken, type IdentityClient, LogoutMarker } from '@ledgora/identity';
import { deviceSimulator } from '@ledgora/platform';
import { print } from 'graphql';
import { GetWalletV3Document } from '#api/banking/accounts';
import { GetBusinessScopeDocument } from '#api/banking/business';
import { GetTimelineV3Document } from '#api/banking/transactions';
import { createBankingApolloClient } from '../../../src/api/clients/clients';

const documents = {
  GetBusinessScope: GetBusinessScopeDocument,
  GetTimelineV3: GetTimelineV3Document,
  GetWalletV3: GetWalletV3Document,
};
type Measured = keyof typeof documents;

const token = new AccessToken(
  { accountUuid: '1', accessToken: 'token', accessTokenExpirationDate: Date.now() + 1e9 },
  { audience: '', scopes: [] },
  new LogoutMarker(),
);

/** Milliseconds from asking to having the data, for a server that answers at once. */
async function measure(name: Measured, answer: string, scope: string) {
  const answers = { [name]: answer, GetBusinessScope: scope };
  deviceSimulator.network.connect(
    async ({ url }) => new Response(answers[new URL(url).searchParams.get('operation') ?? '']),
  );
  const client = createBankingApolloClient({
    getDestinationDomain: () => 'shop.ledgora.localhost',
    getSessionId: () => 'session',
    getBearerToken: async () => token,
    identityClient: { isImpersonating: () => false } as IdentityClient,
    getAcceptLanguage: () => 'en',
    getUseUnstableCanary: () => false,
    getStepUpToken: async () => ({}),
    hasTfa: () => true,
  });
  // No screen opens before the app knows its business.
  await client.query({ query: GetBusinessScopeDocument, fetchPolicy: 'network-only' });

  const start = performance.now();
  await new Promise<void>((resolve) =>
    client
      .watchQuery<unknown>({ query: documents[name], fetchPolicy: 'cache-and-network' })
      .subscribe(({ data, loading }) => data && !loading && resolve()),
  );
  return performance.now() - start;
}

const queryOf = (name: Measured) => print(documents[name]);

Object.assign(globalThis, { measure, queryOf });
