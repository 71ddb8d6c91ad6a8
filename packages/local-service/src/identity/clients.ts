import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';

/** The apps that may ask people to sign in, each with the addresses it may be answered at. */
export class Clients {
  readonly #redirectUris = new Map<string, readonly string[]>([
    [
      '5f0c3a1e-7d52-4b86-9c1f-2e8a64d0b713',
      ['com.vendrix.ledgora://auth/callback', 'https://identity.ledgora.localhost/pin/callback'],
    ],
  ]);
  readonly #ids = new Map<string, string>();

  mayBeAnsweredAt = (clientId: string, redirectUri: string) =>
    !!this.#redirectUris.get(clientId)?.includes(redirectUri);

  /** An app that is registered again keeps its id. */
  async register(c: Context): Promise<Response> {
    const { name, redirect_uris: redirectUris } = await c.req.json();
    if (typeof name !== 'string' || !Array.isArray(redirectUris))
      return c.json({ error: 'invalid_client_metadata' }, 400);
    const id = this.#ids.get(name) ?? randomUUID();
    this.#ids.set(name, id);
    this.#redirectUris.set(id, redirectUris.filter(Boolean));
    return c.json({ client_id: id });
  }

  find(c: Context): Response {
    const found = (c.req.queries('name[]') ?? []).flatMap((name) => {
      const id = this.#ids.get(name);
      return id ? [[name, { client_id: id }]] : [];
    });
    return c.json({ applications: Object.fromEntries(found) });
  }
}
