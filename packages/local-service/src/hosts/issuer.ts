import { Hono } from 'hono';
import { applyFileFault } from '../applyFileFault';
import { issuerKey } from '../cardIssuer';
import type { Host } from '../host';

/** The card issuer, the only host that can read PINs. */
export const host: Host = {
  name: 'issuer.ledgora.localhost',
  create: ({ world }) =>
    new Hono().get('/v1/keys', async (c) => {
      for (const person of world.people) {
        const failure = await applyFileFault(c, world, person, 'cardKey');
        if (failure) return failure;
      }
      return c.json(issuerKey());
    }),
};
