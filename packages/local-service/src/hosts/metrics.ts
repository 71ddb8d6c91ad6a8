import type { Host } from '../host';
import { createInbox } from '../inbox';

/** Where the app's measurements go. */
export const host: Host = {
  name: 'metrics.ledgora.localhost',
  create() {
    const inbox = createInbox<object>();
    inbox.host.post('/records', async (c) => {
      inbox.add(...(await c.req.json<object[]>()));
      return c.body(null, 202);
    });
    // Phones use OpenTelemetry's protocol instead.
    inbox.host.post('/v1/metrics', async (c) => {
      inbox.add(await c.req.json<object>());
      return c.json({});
    });
    return inbox.host;
  },
};
