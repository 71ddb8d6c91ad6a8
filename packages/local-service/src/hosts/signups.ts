import { Hono } from 'hono';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { type Store, shopDomain } from '../people';

/** Opens new stores, which belong to no organisation. */
export const host: Host = {
  name: 'signups.ledgora.localhost',
  create({ world }) {
    const opened = new Set<string>();
    return new Hono<SignedIn>().post('/services/signups/graphql', bearer(world), async (c) => {
      const { person } = c.get('session');
      const { storeCreatePayload: asked } = (await c.req.json()).variables;
      const { signupSessionId } = asked.trackingInformation.shopConversionParams;
      const answer = (storeCreate: object) => c.json({ data: { storeCreate } });
      if (signupSessionId && opened.has(signupSessionId))
        return answer({
          shopPermanentDomain: null,
          isPollingRequired: null,
          userErrors: [{ field: null, message: 'Opened before', code: 'DUPLICATE_SIGNUP_UUID' }],
        });
      if (signupSessionId) opened.add(signupSessionId);

      const id = 900 + world.people.reduce((count, { orphans }) => count + orphans.length, 0);
      const store: Store = {
        id,
        handle: `store-${id}`,
        name: asked.shopName ?? 'My Store',
        status: 'ACTIVE',
      };
      person.orphans = [...person.orphans, store];
      world.storesInSetup.set(shopDomain(store), 2);
      return answer({
        shopPermanentDomain: shopDomain(store),
        isPollingRequired: true,
        userErrors: [],
      });
    });
  },
};
