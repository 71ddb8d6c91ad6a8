import { Hono } from 'hono';
import { issuerKey } from '../cardIssuer';
import type { Host } from '../host';
import { mishap } from '../mishap';

/** The card issuer, the only host that can read PINs. */
export const host: Host = {
  name: 'issuer.ledgora.localhost',
  create: ({ world }) =>
    new Hono().get('/v1/keys', async (c) => {
      for (const person of world.people) {
        const failure = await mishap(c, world, person, 'cardKey');
        if (failure) return failure;
      }
      return c.json(issuerKey());
    }),
};
