import {
  ApolloClient,
  type ApolloClientOptions,
  type ApolloLink,
  from,
  InMemoryCache,
  type InMemoryCacheConfig,
  type Operation,
} from '@apollo/client';
import { setContext } from '@apollo/client/link/context';
import { cacheSizes, relayStylePagination } from '@apollo/client/utilities';
import { apolloDebuggerLink } from '@ledgora/observability';
import { BANKING_SERVICE_HOST } from '#core/settings';
import { buildGraphQLRequestUri, createApiLink } from '../links/apiLink';
import { createAuthLink } from '../links/authLink';
import { createHeadersLink } from '../links/headersLink';
import { createKnownPartsLink } from '../links/knownPartsLink';
import { createMetricsLink } from '../links/metricsLink';
import { createNetworkErrorLink } from '../links/networkErrorLink';
import { createOriginLink, type Origin, originOf } from '../links/originLink';
import { createPagesLink } from '../links/pagesLink';
import { createStepUpErrorLink } from '../links/stepUpErrorLink';
import { bankingTypePolicies } from './bankingTypePolicies';
import type { BankingClientConfig, BusinessClientConfig, ClientConfig } from './clientConfig';

// The app relies on the error shape of this major version of Apollo Client. Development builds
// would warn at each use that the next version removes it.
Object.assign(globalThis, { [Symbol.for('apollo.deprecations')]: true });

// Each loaded page creates a new list of all rows so far. With 10,000 rows only the last of those
// lists is read again, so few are cached.
cacheSizes['inMemoryCache.executeSubSelectedArray'] = 50;

export const ADMIN_API_VERSION = '2026-07';
export const BANKING_DROVANNE_PROXY_BUSINESS_UUID_HEADER = 'X-Business-Uuid';

export const createAdminApolloClient = (config: ClientConfig) =>
  createClient(config, [
    createHeadersLink(config, 'AdminApolloClient'),
    createNetworkErrorLink('AdminApolloClient'),
    createAuthLink(config),
    createApiLink(
      at(({ destinationDomain }) => `${destinationDomain}/admin/api/${ADMIN_API_VERSION}/graphql`),
    ),
  ]);

/** Works on the banking business of the active shop. */
export const createBankingApolloClient = (config: BankingClientConfig) =>
  createClient(
    config,
    [
      createHeadersLink(config, 'BankingApolloClient'),
      createStepUpErrorLink(config, 'BankingApolloClient'),
      createAuthLink(config),
      createMetricsLink('banking'),
      createApiLink(at(({ destinationDomain }) => `${destinationDomain}/admin/banking/graphql`)),
    ],
    { typePolicies: bankingTypePolicies },
  );

/** For the business that the user has selected, in whichever shop. */
export const createBankingBusinessApolloClient = (
  config: BankingClientConfig & BusinessClientConfig,
) =>
  createClient(
    config,
    [
      createHeadersLink(config, 'BankingBusinessApolloClient'),
      createStepUpErrorLink(config, 'BankingBusinessApolloClient'),
      createAuthLink(config),
      createMetricsLink('banking-business-scoped'),
      createApiLink(
        at(({ businessPublicUuid }, operationName) => {
          if (!businessPublicUuid)
            throw new Error(
              `Business-scoped GraphQL request "${operationName}" has no business public UUID`,
            );
          const name = encodeURIComponent(businessPublicUuid);
          return `${BANKING_SERVICE_HOST}/banking/businesses/${name}/graphql`;
        }),
      ),
    ],
    { typePolicies: bankingTypePolicies },
  );

/** For the user, not a business: it lists the businesses that they have access to. */
export const createBankingPublicApolloClient = (config: ClientConfig) =>
  createClient(
    config,
    [
      createHeadersLink(config, 'BankingPublicApolloClient'),
      createNetworkErrorLink('BankingPublicApolloClient'),
      createAuthLink(config),
      createMetricsLink('banking-user-scoped'),
      createApiLink(at(() => `${BANKING_SERVICE_HOST}/banking/graphql`)),
    ],
    { typePolicies: { Query: { fields: { businesses: relayStylePagination() } } } },
  );

/** Reaches the lending service. */
export const createBankingDrovanneProxyApolloClient = (
  config: ClientConfig & BusinessClientConfig,
) =>
  createClient(
    config,
    [
      createHeadersLink(config, 'BankingDrovanneProxyApolloClient'),
      businessPublicUuidHeaderLink,
      createNetworkErrorLink('BankingDrovanneProxyApolloClient'),
      createAuthLink(config),
      createApiLink(at(() => `${BANKING_SERVICE_HOST}/drovanne/graphql`)),
    ],
    {},
    {
      query: { errorPolicy: 'all' },
      watchQuery: { errorPolicy: 'all' },
      mutate: { errorPolicy: 'all' },
    },
  );

const createClient = (
  config: ClientConfig & Partial<BusinessClientConfig>,
  links: ApolloLink[],
  cache: InMemoryCacheConfig = {},
  // One-off queries must ask the server; screens watch the cache.
  defaultOptions: ApolloClientOptions<object>['defaultOptions'] = {
    query: { fetchPolicy: 'no-cache', errorPolicy: 'all' },
    mutate: { errorPolicy: 'all' },
  },
) =>
  new ApolloClient<object>({
    link: from([
      createOriginLink(config),
      createKnownPartsLink(),
      createPagesLink(),
      apolloDebuggerLink,
      ...links,
    ]),
    cache: new InMemoryCache(cache),
    // A refetch after a payment or a switch must not share the answer to a request from before it.
    queryDeduplication: false,
    defaultOptions,
    assumeImmutableResults: true,
    devtools: { enabled: false },
  });

const at = (address: (origin: Origin, operationName: string) => string) => (operation: Operation) =>
  buildGraphQLRequestUri(
    `https://${address(originOf(operation), operation.operationName)}`,
    operation,
  );

const businessPublicUuidHeaderLink = setContext((_operation, { headers, businessPublicUuid }) => ({
  headers: { ...headers, [BANKING_DROVANNE_PROXY_BUSINESS_UUID_HEADER]: businessPublicUuid },
}));
