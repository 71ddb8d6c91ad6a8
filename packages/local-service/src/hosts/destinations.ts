import { Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { type Organization, type Store, shopDomain } from '../people';

const gid = (type: string, id: number) =>
  Buffer.from(`gid://organization/${type}/${id}`).toString('base64');
const edges = <Item>(items: Item[], node: (item: Item) => object) => ({
  edges: items.map((item, i) => ({ cursor: `c${i + 1}`, node: node(item) })),
  pageInfo: { hasNextPage: false },
});

const destination = (store: Store) => ({
  id: gid('Shop', store.id),
  publicId: gid('VendrixShop', store.id),
  name: store.name,
  handle: store.handle,
  shortName: null,
  status: store.status,
  accountStatus: store.status,
  icon: null,
  lastAccess: new Date(Date.now() - store.id * 3_600_000).toISOString(),
  webUrl: `https://${shopDomain(store)}/admin`,
  primaryDomain: `${store.handle}.example`,
});
const storesOf = (stores: Store[] | undefined) =>
  stores ? [{ name: 'stores', destinations: edges(stores, destination) }] : [];

const organization = ({ id, name, stores }: Organization) => ({
  id: gid('Organization', id),
  name,
  status: 'ACTIVE',
  categories: storesOf(stores),
});

/** Which stores a person can reach. */
export const host: Host = {
  name: 'destinations.ledgora.localhost',
  create: ({ world }) =>
    new Hono<SignedIn>().post('/destinations/api/2020-07/graphql/', bearer(world), (c) => {
      const { person } = c.get('session');
      const status = world.controls(person).destinationsStatus as ContentfulStatusCode;
      if (status !== 200) return c.json({ errors: 'not now' }, status);
      const { organizations, orphans, sub } = person;
      return c.json({
        data: {
          currentUserAccount: organizations
            ? {
                uuid: sub,
                organizations: edges(organizations, organization),
                orphanDestinations: { categories: storesOf(orphans) },
              }
            : null,
        },
      });
    }),
};
