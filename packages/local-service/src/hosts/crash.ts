import type { Host } from '../host';
import { createInbox } from '../inbox';

/** The crash-reporting service. */
export const host: Host = {
  name: 'crash.ledgora.localhost',
  create() {
    const inbox = createInbox<object>();
    return inbox.host.post('/reports', async (c) => {
      inbox.add(await c.req.json());
      return c.body(null, 202);
    });
  },
};
