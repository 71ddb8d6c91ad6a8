import type { Context, MiddlewareHandler } from 'hono';
import type { World } from '../world';
import type { Session } from './sessions';

export interface SignedIn {
  Variables: { session: Session };
}

/** Tells the app that its access token is no longer valid, so that it refreshes it. */
export const invalidToken = (c: Context) =>
  c.json({ errors: 'The access token is invalid or has expired' }, 401, {
    'www-authenticate': 'Bearer error="invalid_token"',
  });

/** Lets only signed-in people pass; their session is `c.get('session')` from there on. */
export const bearer =
  (world: World): MiddlewareHandler<SignedIn> =>
  async (c, next) => {
    const session = world.sessions.of(c.req.header('authorization'));
    if (!session) return invalidToken(c);
    c.set('session', session);
    await next();
  };

/** Ends the connection without an answer, as a lost network does. */
export function cutConnection(c: Context): Promise<Response> {
  (c.env as Connection).outgoing.destroy();
  return new Promise(() => {});
}

/** The part of the server's connection that is needed to cut it. */
export interface Connection {
  outgoing: { destroy(): void };
}
