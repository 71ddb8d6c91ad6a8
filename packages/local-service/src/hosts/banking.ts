import { Hono } from 'hono';
import type { Host } from '../host';

export const host: Host = {
  name: 'banking.ledgora.localhost',
  create: () =>
    new Hono().get('/public/mobile_client_min_version', (c) =>
      c.json({ android: '1.0.0', ios: '1.0.0' }),
    ),
};
