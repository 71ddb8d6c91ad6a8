import { Hono } from 'hono';
import { applyFileFault } from '../applyFileFault';
import { toBusiness } from '../bank/answers/business';
import { toCredit, toDrawDestinations } from '../bank/answers/credit';
import { endpoint } from '../bank/endpoint';
import { createDocuments } from '../bank/pages';
import { creditRules } from '../bank/rules/credit';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';

/** The banking service: what a person can reach there, and each business by itself. */
export const host: Host = {
  name: 'banking.ledgora.localhost',
  create({ world }) {
    const { bank } = world;
    return new Hono<SignedIn>()
      .get('/public/mobile_client_min_version', (c) =>
        c.json({ android: world.minimumVersion, ios: world.minimumVersion }),
      )
      .route('/documents', createDocuments(world))
      .put('/uploads/:id', async (c) => {
        const id = c.req.param('id');
        const found = bank.findOwner((business) => bank.files.isExpectedFrom(business, id));
        if (!found) return c.body(null, 403);
        const failure = await applyFileFault(c, world, found.person, 'upload');
        if (failure) return failure;
        const bytes = new Uint8Array(await c.req.arrayBuffer());
        return c.body(null, bank.files.receive(id, bytes, c.req.raw.headers) ? 204 : 403);
      })
      .use('*', bearer(world))
      .post(
        '/banking/graphql',
        endpoint(
          world,
          (c, controls) => {
            const { person } = c.get('session');
            // Addressed by their public names, from which the app builds the next address.
            const nodes = bank.businessesOf(person).map((business) => ({
              ...toBusiness(business, person, controls),
              id: business.publicUuid,
            }));
            return {
              businesses: ({ first, after }) => {
                const start = nodes.findIndex(({ id }) => id === after) + 1;
                const page = nodes.slice(start, start + (first ?? 50));
                return {
                  edges: page.map((node) => ({ cursor: node.id, node })),
                  pageInfo: {
                    hasNextPage: start + page.length < nodes.length,
                    endCursor: page.at(-1)?.id,
                  },
                };
              },
            };
          },
          // The list of businesses can be read even if access to one of them is denied.
          [402, 'noBankingAccess'],
        ),
      )
      .post(
        '/banking/businesses/:uuid/graphql',
        endpoint(world, (c, controls) => {
          const { person } = c.get('session');
          const business = bank.find(person, c.req.param('uuid'));
          return business && bank.fieldsOf(business, person, controls);
        }),
      )
      .post(
        '/drovanne/graphql',
        endpoint(world, (c) => {
          const business = bank.find(c.get('session').person, c.req.header('x-business-uuid'));
          if (!business) return undefined;
          const { credit } = business;
          return {
            toravelAccount: () => credit && toCredit(business, credit),
            bankAccounts: () => toDrawDestinations(business),
            ...creditRules(business),
          };
        }),
      );
  },
};
