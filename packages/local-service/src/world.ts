import { randomBytes, randomUUID } from 'node:crypto';

export interface Person {
  readonly email: string;
  readonly givenName: string;
  readonly familyName: string;
  /** The identity service's name for the person, for as long as the service runs. */
  readonly sub: string;
}

/** One sign-in of a person. Everything that was issued for it ends with it. */
export interface Session {
  readonly person: Person;
  readonly id: string;
  /** When the person last proved who they are, in seconds. */
  authTime: number;
  revoked: boolean;
}

interface AccessToken {
  session: Session;
  expiresAt: number;
}

/** What all hosts share: who exists and who is signed in. It lasts as long as the process. */
export class World {
  readonly password = 'ledgora';
  readonly people: Person[] = [
    {
      email: 'owner@harbor.example',
      givenName: 'Mara',
      familyName: 'Lindqvist',
      sub: randomUUID(),
    },
    { email: 'solo@harbor.example', givenName: 'Theo', familyName: 'Okafor', sub: randomUUID() },
    {
      email: 'guest@harbor.example',
      givenName: 'Ines',
      familyName: 'Marchetti',
      sub: randomUUID(),
    },
  ];
  readonly #tokens = new Map<string, AccessToken>();

  openSession(person: Person): Session {
    return { person, id: randomUUID(), authTime: Math.floor(Date.now() / 1000), revoked: false };
  }

  issueAccessToken(session: Session, lifetimeSeconds = 1800): string {
    const token = `ledgora_at_3.${randomBytes(24).toString('base64url')}`;
    this.#tokens.set(token, { session, expiresAt: Date.now() + lifetimeSeconds * 1000 });
    return token;
  }

  /** The session behind an `Authorization` header, or nothing when its token no longer counts. */
  sessionOf(authorization: string | undefined): Session | undefined {
    const token = this.#tokens.get(/^Bearer (.+)$/.exec(authorization ?? '')?.[1] ?? '');
    if (!token || token.expiresAt <= Date.now() || token.session.revoked) return undefined;
    return token.session;
  }
}
