import type { Host } from '../host';
import { createInbox } from '../inbox';

/** Where the app's measurements go. */
export const host: Host = {
  name: 'metrics.ledgora.localhost',
  create() {
    const inbox = createInbox<object>();
    return inbox.host.post('/records', async (c) => {
      inbox.add(...(await c.req.json<object[]>()));
      return c.body(null, 202);
    });
  },
};
