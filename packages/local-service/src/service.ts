import { randomUUID } from 'node:crypto';
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import type { Host } from './host';
import { World } from './world';

export interface Service {
  readonly world: World;
  /** Answers a request by its host name, over the network or within a test. */
  fetch(request: Request): Promise<Response>;
}

const hostsFolder = path.join(__dirname, 'hosts');
const hosts = readdirSync(hostsFolder)
  .filter((file) => /^\w[\w-]*\.ts$/.test(file) && !file.includes('.test.'))
  .sort()
  .map((file) => require(path.join(hostsFolder, file)).host as Host);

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
    .all('*', (c) => {
      const asked = (c.req.header('host') ?? new URL(c.req.url).host).replace(/:\d+$/, '');
      const host = served.find(({ name }) =>
        typeof name === 'string' ? name === asked : name.test(asked),
      );
      return host
        ? host.app.fetch(c.req.raw)
        : c.text(
            `No such host: ${asked}. A file in packages/local-service/src/hosts adds one.`,
            421,
          );
    });
  return { world, fetch: async (request) => service.fetch(request) };
}
