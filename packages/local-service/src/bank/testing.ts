import type { Controls } from '../controls';
import { createService, type Service } from '../service';

export const COFFEE = '6f2d1c94-8b07-4e35-a1d6-3c90be57f412';

interface Request {
  query: string;
  operationName?: string;
  variables?: Record<string, unknown>;
}

/** A sample person who has just signed in, and the addresses that they can ask. */
export function signIn(email = 'owner@harbor.example', service: Service = createService()) {
  const { world } = service;
  const person = world.person(email);
  if (!person) throw new Error(`Nobody is called ${email}`);
  const session = world.sessions.open(person, 'test');
  const token = world.sessions.issue(session, 'openid', 1800).access_token;
  person.hasProved = true;

  const send = (host: string, path: string, body: Request, headers: Record<string, string> = {}) =>
    service.fetch(
      new Request(`http://${host}.ledgora.localhost${path}`, {
        method: 'POST',
        headers: { authorization: `Bearer ${token}`, ...headers },
        body: JSON.stringify(body),
      }),
    );
  return {
    service,
    person,
    send,
    change: (controls: Partial<Controls>) => world.change(person, controls),
    /** Asks a business's endpoint; gives the body of the answer. */
    async ask(query: string, variables?: Record<string, unknown>, business = COFFEE) {
      const path = `/banking/businesses/${business}/graphql`;
      return (await send('banking', path, { query, variables })).json();
    },
  };
}
