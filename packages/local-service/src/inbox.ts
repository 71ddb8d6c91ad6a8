import { Hono } from 'hono';

const maxItems = 5000;

/** Remembers what the app sent to a host, for tests and for people: `GET /` shows it, `DELETE /` clears it. */
export function createInbox<T>() {
  let received: T[] = [];
  const host = new Hono()
    .get('/', (c) => c.json(received))
    .delete('/', (c) => {
      received = [];
      return c.body(null, 204);
    });
  return {
    host,
    add: (...items: T[]) => void (received = [...received, ...items].slice(-maxItems)),
  };
}
