import { randomBytes, randomUUID } from 'node:crypto';
import type { Person } from '../people';

export const ACCESS_TOKEN_PREFIX = 'ledgora_at_';
const CODE_LIFE_MS = 60_000;
const REPEAT_LIFE_MS = 10 * 60_000;

/** One sign-in of a person. Everything that was issued for it ends with it. */
export interface Session {
  readonly person: Person;
  readonly id: string;
  readonly clientId: string;
  /** When the person last proved who they are, in seconds. */
  authTime: number;
  /** The ways in which the person proved who they are. */
  amr: string[];
  revoked: boolean;
}

/** What a browser login leaves behind for the app to exchange, once. */
export interface Grant {
  session: Session;
  clientId: string;
  redirectUri: string;
  scope: string;
  codeChallenge: string;
  nonce?: string;
}

export interface Tokens {
  access_token: string;
  refresh_token: string;
  expires_in: number;
  scope: string;
}

interface Refresh {
  session: Session;
  scope: string;
  spent: boolean;
}

// Forms carry tokens without percent-encoding, so they hold no character that would need it.
const random = (bytes = 24) => randomBytes(bytes).toString('base64url');

export class Sessions {
  readonly #grants = new Map<string, { grant: Grant; expiresAt: number }>();
  readonly #access = new Map<string, { session: Session; expiresAt: number }>();
  readonly #refresh = new Map<string, Refresh>();
  readonly #repeats = new Map<string, { tokens: Tokens; expiresAt: number }>();
  /** The person who signed in last. */
  latestPerson?: Person;

  open(person: Person, clientId: string, amr = ['pwd']): Session {
    this.latestPerson = person;
    const authTime = Math.floor(Date.now() / 1000);
    return { person, id: randomUUID(), clientId, authTime, amr, revoked: false };
  }

  grantCode(grant: Grant): string {
    const code = random();
    this.#grants.set(code, { grant, expiresAt: Date.now() + CODE_LIFE_MS });
    return code;
  }

  /** A code works once, even if the exchange then fails. */
  takeGrant(code: string): Grant | undefined {
    const found = this.#grants.get(code);
    this.#grants.delete(code);
    return found && found.expiresAt > Date.now() ? found.grant : undefined;
  }

  issue(session: Session, scope: string, lifetimeSeconds: number): Tokens {
    const tokens = {
      access_token: `${ACCESS_TOKEN_PREFIX}3.${random()}`,
      refresh_token: random(),
      expires_in: lifetimeSeconds,
      scope,
    };
    const expiresAt = Date.now() + lifetimeSeconds * 1000;
    this.#access.set(tokens.access_token, { session, expiresAt });
    this.#refresh.set(tokens.refresh_token, { session, scope, spent: false });
    return tokens;
  }

  sessionToRefresh(refreshToken: string): Session | undefined {
    const session = this.#refresh.get(refreshToken)?.session;
    return session?.revoked ? undefined : session;
  }

  /**
   * New tokens for a refresh token, which is then spent. A repetition with the same idempotency
   * token gets the first answer again, so that a lost answer doesn't sign the person out.
   */
  refresh(refreshToken: string, idempotencyToken: string | undefined, lifetimeSeconds: number) {
    const known = this.#refresh.get(refreshToken);
    if (!known || known.session.revoked) return undefined;
    const repeatKey = idempotencyToken && `${refreshToken} ${idempotencyToken}`;
    const repeat = repeatKey ? this.#repeats.get(repeatKey) : undefined;
    if (repeat && repeat.expiresAt > Date.now()) return repeat.tokens;
    if (known.spent) return undefined;
    known.spent = true;
    const tokens = this.issue(known.session, known.scope, lifetimeSeconds);
    if (repeatKey) this.#repeats.set(repeatKey, { tokens, expiresAt: Date.now() + REPEAT_LIFE_MS });
    return tokens;
  }

  /** The session behind an `Authorization` header, or nothing when its token no longer counts. */
  of(authorization: string | undefined): Session | undefined {
    const token = this.#access.get(/^Bearer (.+)$/.exec(authorization ?? '')?.[1] ?? '');
    return token && token.expiresAt > Date.now() && !token.session.revoked
      ? token.session
      : undefined;
  }
}
