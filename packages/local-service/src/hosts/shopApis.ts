import { Hono } from 'hono';
import type { Host } from '../host';
import { bearer, type SignedIn } from '../identity/bearer';
import { SHOP_SUFFIX } from '../people';

const apiSuffix = `api.${SHOP_SUFFIX}`;

/** The API side of each store's own host, which tells how far a new store has come. */
export const host: Host = {
  name: new RegExp(`^[a-z0-9-]+\\.${apiSuffix.replaceAll('.', '\\.')}$`),
  create: ({ world }) =>
    new Hono<SignedIn>().post('/signups/graphql', bearer(world), (c) => {
      const asked = (c.req.header('host') ?? new URL(c.req.url).host).replace(/:\d+$/, '');
      const domain = asked.replace(apiSuffix, SHOP_SUFFIX);
      const questionsLeft = world.storesInSetup.get(domain) ?? 0;
      if (questionsLeft === 'failed') return c.json({ data: { shopStatus: 'FAILURE' } });
      world.storesInSetup.set(domain, Math.max(questionsLeft - 1, 0));
      return c.json({ data: { shopStatus: questionsLeft > 0 ? 'PENDING' : 'SUCCESS' } });
    }),
};
