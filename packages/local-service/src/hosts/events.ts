import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Host } from '../host';
import { createInbox } from '../inbox';

interface Answer {
  /** 0 gives no answer at all. */
  status: ContentfulStatusCode | 0;
  text?: string;
}

const taken: Answer = { status: 200 };

/**
 * The event pipeline's edge. `PUT /answer` with `{"status": 400, "text": "…"}` makes it refuse
 * what follows, until another answer is put.
 */
export const host: Host = {
  name: 'events.ledgora.localhost',
  create() {
    const inbox = createInbox<object>();
    let answer = taken;
    return inbox.host
      .put('/answer', async (c) => {
        answer = { ...taken, ...(await c.req.json()) };
        return c.body(null, 204);
      })
      .post('/v1/produce', async (c) => {
        const { status, text = '' } = answer;
        if (status === 0) return new Promise<never>(() => {});
        if (status !== 200) return c.text(text, status);
        const event = await c.req.json().catch(() => undefined);
        if (typeof event?.schema_id !== 'string' || typeof event.payload !== 'object')
          return c.text('An event needs a schema_id and a payload.', 400);
        inbox.add({ ...event, headers: c.req.header() });
        return c.json({});
      });
  },
};
