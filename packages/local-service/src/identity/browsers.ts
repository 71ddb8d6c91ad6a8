import { randomBytes } from 'node:crypto';
import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import { samplePassword } from '../people';
import type { World } from '../world';
import type { Session } from './sessions';

/** What a browser remembers of the last sign-in. */
export interface Remembered extends Pick<Session, 'person' | 'authTime' | 'amr'> {
  /** The latest session that came of it; a logout there ends the memory too. */
  session?: Session;
}

/** The browsers in which people have signed in, told apart by a cookie. */
export function createBrowsers(world: World) {
  const browsers = new Map<string, Remembered>();

  return {
    whoIsIn(c: Context): Remembered | undefined {
      const known = browsers.get(getCookie(c, 'identity_session') ?? '');
      return known?.session?.revoked ? undefined : known;
    },

    /** Nothing when email and password don't match. */
    signIn(c: Context, email: string, password: unknown): Remembered | undefined {
      const person = world.person(email);
      if (!person || password !== samplePassword) return undefined;
      if (world.controls(person).stepUp !== 'none') person.proof = 'signIn';
      const login: Remembered = {
        person,
        authTime: Math.floor(Date.now() / 1000),
        amr: person.twoStepEnabled ? ['pwd', 'mfa'] : ['pwd'],
      };
      const browser = randomBytes(18).toString('base64url');
      browsers.set(browser, login);
      setCookie(c, 'identity_session', browser, { httpOnly: true, sameSite: 'Lax', path: '/' });
      return login;
    },

    /** A new session of an app or a web site for the person who is signed in. */
    open(login: Remembered, clientId: string): Session {
      const session = world.sessions.open(login.person, clientId, login.amr);
      session.authTime = login.authTime;
      login.session = session;
      return session;
    },
  };
}

export type Browsers = ReturnType<typeof createBrowsers>;
