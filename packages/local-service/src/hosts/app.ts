import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import type { Host } from '../host';

/** The app itself: from Metro while it is being developed, else the built bundle. */
export const host: Host = {
  name: 'ledgora.localhost',
  create({ bundle }) {
    const metro = process.env.METRO;
    if (metro)
      return new Hono().all('*', (c) => {
        const { pathname, search } = new URL(c.req.url);
        return fetch(`http://127.0.0.1:${metro}${pathname}${search}`, {
          method: c.req.method,
          headers: { accept: c.req.header('accept') ?? '*/*' },
        });
      });
    return new Hono()
      .use(async (c, next) => {
        await next();
        const hashed = c.req.path.startsWith('/_expo/') || c.req.path.startsWith('/assets/');
        c.header('cache-control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
      })
      .use(serveStatic({ root: bundle }))
      .get('*', serveStatic({ root: bundle, path: 'index.html' }));
  },
};
