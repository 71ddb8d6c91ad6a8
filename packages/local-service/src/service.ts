import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { getCookie } from 'hono/cookie';
import { cors } from 'hono/cors';
import { gather } from './gather';
import type { Host } from './host';
import { webViews } from './webViews';
import { World } from './world';

export interface Service {
  readonly world: World;
  /** Answers a request by its host name, over the network or within a test. */
  fetch(request: Request, connection?: object): Promise<Response>;
}

const hosts = gather<Host>('hosts', 'host');

const hostName = (c: Context) =>
  (c.req.header('host') ?? new URL(c.req.url).host).replace(/:\d+$/, '');

const appOrigin = /^http:\/\/ledgora\.localhost(:\d+)?$/;

/** Vendrix's servers, told apart by the host names below `ledgora.localhost`. */
export function createService({ bundle = 'dist/web' }: { bundle?: string } = {}): Service {
  const world = new World();
  const served = hosts.map(({ name, create }) => ({ name, app: create({ world, bundle }) }));

  const service = new Hono()
    .use(async (c, next) => {
      await next();
      c.header('x-request-id', c.res.headers.get('x-request-id') ?? randomUUID());
    })
    .use(
      cors({
        origin: (origin) => (appOrigin.test(origin) ? origin : null),
        credentials: true,
        allowMethods: ['GET', 'POST', 'PUT', 'DELETE', 'OPTIONS'],
        exposeHeaders: ['x-request-id', 'www-authenticate', 'etag', 'x-dev-set-cookie'],
        maxAge: 600,
      }),
    )
    // A page can't remove cookies that it may not read, as the app's log-out must.
    .post('/__dev/clear-cookies', (c) => {
      for (const name of Object.keys(getCookie(c)))
        for (const domain of ['', `; Domain=${hostName(c)}`, '; Domain=ledgora.localhost'])
          c.header('set-cookie', `${name}=; Path=/; Max-Age=0${domain}`, { append: true });
      return c.body(null, 204);
    })
    .use(webViews())
    .all('*', (c) => {
      const asked = hostName(c);
      // People type these addresses by habit.
      if (asked === 'localhost' || asked === '127.0.0.1') {
        const url = new URL(c.req.url);
        url.hostname = 'ledgora.localhost';
        return c.redirect(url.href);
      }
      const host = served.find(({ name }) =>
        typeof name === 'string' ? name === asked : name.test(asked),
      );
      return host
        ? host.app.fetch(c.req.raw, c.env)
        : c.text(
            `No such host: ${asked}. A file in packages/local-service/src/hosts adds one.`,
            421,
          );
    });
  return {
    world,
    // Within a test there is no connection to cut: what the test waits for fails instead.
    fetch: (request, connection) =>
      new Promise((resolve, reject) => {
        const destroy = () => reject(new TypeError('The connection was cut.'));
        Promise.resolve(service.fetch(request, connection ?? { outgoing: { destroy } })).then(
          resolve,
          reject,
        );
      }),
  };
}
