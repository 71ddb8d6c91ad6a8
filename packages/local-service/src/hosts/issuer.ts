import { Hono } from 'hono';
import { issuerKey } from '../cardIssuer';
import type { Host } from '../host';

/** Whoever issues the cards, and alone can read their PINs. */
export const host: Host = {
  name: 'issuer.ledgora.localhost',
  create: () => new Hono().get('/v1/keys', (c) => c.json(issuerKey())),
};
