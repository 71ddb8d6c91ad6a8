import {
  type ImpersonatedData,
  LOCAL_DEV_API_HOST_POSTFIX,
  SHOP_HOST_SUFFIX,
} from '@ledgora/identity';
import { base64ToBytes, bytesToUtf8 } from '@ledgora/platform';

/** A list that is whole after one request. */
export interface PaginatedList<Item> {
  items: Item[];
  hasMore: boolean;
  getNextPage(): Promise<void>;
}

/** A store that an account can reach. */
export interface Destination {
  /** Such as "gid://organization/Shop/101". */
  id: string;
  /** Such as "gid://organization/VendrixShop/101". */
  publicId: string;
  name: string;
  shortName?: string;
  webUrl: string;
  status: string;
  accountStatus?: string;
  iconUrl?: string;
  lastAccessDate: Date;
  isDeactivatable: boolean;
  primaryDomain?: string;
}

export interface Organization {
  id: string;
  name: string;
  status: string;
  destination: PaginatedList<Destination>;
}

export interface DestinationsResult {
  organization: PaginatedList<Organization>;
  /** Stores that belong to no organisation. */
  orphanedDestination: PaginatedList<Destination>;
}

interface DestinationNode {
  id: string;
  publicId: string;
  name: string;
  shortName: string | null;
  webUrl: string | null;
  status: string;
  accountStatus: string | null;
  icon: { url: string } | null;
  lastAccess: string | null;
  isDeactivatable?: boolean;
  primaryDomain: string | null;
}
interface Edges<Node> {
  edges: { node: Node }[];
}
interface Category {
  name: string;
  destinations: Edges<DestinationNode>;
}
/** What the destinations service says of an account. */
export interface CurrentUserAccount {
  organizations: Edges<{ id: string; name: string; status: string; categories: Category[] }>;
  orphanDestinations: { categories: Category[] };
}

const pageSizes = {
  organizationDestinationsSize: 1000,
  organizationPageSize: 250,
  orphanDestinationsPageSize: 1000,
};

export const destinationsRequest = (isDeactivatableSupported: boolean) =>
  JSON.stringify({
    query: `
query Destinations($organizationPageSize: Int, $organizationCursor: String, $organizationDestinationsSize: Int, $organizationDestinationsCursor: String, $orphanDestinationsPageSize: Int, $orphanDestinationsCursor: String) {
  currentUserAccount {
    uuid
    organizations(first: $organizationPageSize, after: $organizationCursor) {
      edges {
        node {
          id
          name
          status
          categories {
            name
            destinations(first: $organizationDestinationsSize, after: $organizationDestinationsCursor) {
              edges { node { ...DestinationFragment } cursor }
              pageInfo { hasNextPage }
            }
          }
        }
        cursor
      }
      pageInfo { hasNextPage }
    }
    orphanDestinations {
      categories {
        name
        destinations(first: $orphanDestinationsPageSize, after: $orphanDestinationsCursor) {
          edges { node { ...DestinationFragment } cursor }
          pageInfo { hasNextPage }
        }
      }
    }
  }
}
fragment DestinationFragment on Destination {
  accountStatus
  handle
  icon { url }
  id${isDeactivatableSupported ? '\n  isDeactivatable' : ''}
  lastAccess
  name
  publicId
  shortName
  status
  webUrl
  primaryDomain
}`,
    variables: pageSizes,
  });

const list = <Item>(items: Item[]): PaginatedList<Item> => ({
  items,
  hasMore: false,
  getNextPage: async () => {},
});

export const noDestinations = (): DestinationsResult => ({
  organization: list([]),
  orphanedDestination: list([]),
});

const decodeId = (id: string) => bytesToUtf8(base64ToBytes(id));

const parseDestination = (node: DestinationNode, webUrl: string): Destination => ({
  id: decodeId(node.id),
  publicId: decodeId(node.publicId),
  name: node.name,
  shortName: node.shortName ?? undefined,
  webUrl,
  status: node.status,
  accountStatus: node.accountStatus ?? undefined,
  iconUrl: node.icon?.url,
  lastAccessDate: new Date(node.lastAccess ?? 0),
  isDeactivatable: !!node.isDeactivatable,
  primaryDomain: node.primaryDomain ?? undefined,
});

/** `toReachableUrl` puts a developer's own shops where this app reaches them. */
export function parseDestinations(
  { organizations, orphanDestinations }: CurrentUserAccount,
  toReachableUrl: (webUrl: string) => string,
): DestinationsResult {
  const stores = (categories: Category[]) =>
    categories
      .filter(({ name }) => name === 'stores')
      .flatMap(({ destinations }) => destinations.edges)
      .flatMap(({ node }) => {
        const webUrl = node.webUrl && toReachableUrl(node.webUrl);
        return webUrl ? [parseDestination(node, webUrl)] : [];
      });
  return {
    organization: list(
      organizations.edges.map(({ node: { id, name, status, categories } }) => ({
        id: decodeId(id),
        name,
        status,
        destination: list(stores(categories)),
      })),
    ),
    orphanedDestination: list(stores(orphanDestinations.categories)),
  };
}

const onlyStores = (stores: Destination[]): DestinationsResult => ({
  ...noDestinations(),
  orphanedDestination: list(stores),
});

/** The one shop that a member of staff acts for. */
export const impersonatedDestination = ({ shopDomain, shopName, publicId }: ImpersonatedData) =>
  onlyStores([
    {
      id: '',
      publicId,
      name: shopName,
      webUrl: /^https?:\/\//i.test(shopDomain) ? shopDomain : `https://${shopDomain}`,
      status: 'ACTIVE',
      accountStatus: 'ACTIVE',
      lastAccessDate: new Date(),
      isDeactivatable: false,
    },
  ]);

/** Automated runs find the same stores every time; one of them is open. */
export const buildTestAccountDestinationsResponse = () =>
  onlyStores(
    Array.from({ length: 10 }, (_, i) => ({
      id: `gid://organization/Shop/${i + 1}`,
      publicId: `gid://organization/VendrixShop/${i + 1}`,
      name: `Test store ${i + 1}`,
      webUrl: `https://test-store-${i + 1}.${SHOP_HOST_SUFFIX}/admin`,
      status: i === 0 ? 'ACTIVE' : 'INACTIVE',
      accountStatus: 'ACTIVE',
      lastAccessDate: new Date(i < 2 ? Date.UTC(2024, 6, 2 - i) : 0),
      isDeactivatable: false,
    })),
  );

/** The value for `bypassDestinationsForDebugServer`: the only store of a development environment. */
export function buildDebugBypassDestinationsResponse(environmentName: string) {
  const environment = environmentName === 'local' ? '' : `.${environmentName}`;
  return onlyStores([
    {
      id: 'gid://organization/Shop/1',
      publicId: 'gid://organization/VendrixShop/1',
      name: 'Development store',
      webUrl: `https://shop1${environment}.${LOCAL_DEV_API_HOST_POSTFIX}/admin`,
      status: 'ACTIVE',
      accountStatus: 'ACTIVE',
      lastAccessDate: new Date(1_719_949_860_000),
      isDeactivatable: true,
    },
  ]);
}
