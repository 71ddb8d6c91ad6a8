import { existsSync } from 'node:fs';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { createControl } from '../control';
import type { Host } from '../host';

/** The app itself: from Metro while it is being developed, else the built bundle. */
export const host: Host = {
  name: 'ledgora.localhost',
  create({ world, bundle }) {
    const app = new Hono().route('/__dev', createControl(world));
    const metro = process.env.METRO;
    if (metro)
      return app.all('*', async (c) => {
        const { pathname, search } = new URL(c.req.url);
        const answer = await fetch(`http://127.0.0.1:${metro}${pathname}${search}`, {
          method: c.req.method,
          headers: { accept: c.req.header('accept') ?? '*/*' },
        });
        // `fetch` has already decompressed the body.
        const headers = new Headers(answer.headers);
        headers.delete('content-encoding');
        headers.delete('content-length');
        // Not compressed again: on this machine that takes longer than sending many megabytes.
        headers.append('cache-control', 'no-transform');
        return new Response(answer.body, { status: answer.status, headers });
      });
    if (!existsSync(bundle)) return app.get('*', (c) => c.text('The app is not built yet.', 404));
    return (
      app
        .use(async (c, next) => {
          await next();
          const hashed = c.req.path.startsWith('/_expo/') || c.req.path.startsWith('/assets/');
          c.header('cache-control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
        })
        // The build leaves a compressed copy beside each file that gains by it.
        .use(serveStatic({ root: bundle, precompressed: true }))
        .get('*', serveStatic({ root: bundle, path: 'index.html', precompressed: true }))
    );
  },
};
