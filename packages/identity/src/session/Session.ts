import { LogoutMarker } from '../tokens';

/**
 * One person's stay, from signing in until they log out or are kicked out. Whatever is done in their
 * name holds on to it and comes to nothing once it has ended: signing in again begins another one.
 */
export class Session extends LogoutMarker {
  private static count = 0;
  readonly id = ++Session.count;
  private readonly ending = new AbortController();
  private hasBegunToLeave = false;

  /** Aborts what still runs when the session ends. */
  get signal(): AbortSignal {
    return this.ending.signal;
  }

  /** The person is on their way out: what the servers refuse from now on is no news to them. */
  get isLeaving(): boolean {
    return this.hasBegunToLeave || this.loggedOut;
  }

  leave() {
    this.hasBegunToLeave = true;
  }

  override markLoggedOut() {
    super.markLoggedOut();
    this.ending.abort();
  }
}

/** Which session the accounts on this phone belong to, by the person's `sub`. */
export class Sessions {
  private readonly bySub = new Map<string, Session>();

  /** The one of a stored account. After a start each begins its own. */
  of(sub: string): Session {
    const known = this.bySub.get(sub);
    if (known) return known;
    const session = new Session();
    this.bySub.set(sub, session);
    return session;
  }

  has = (sub: string): boolean => this.bySub.has(sub);
  isEmpty = (): boolean => this.bySub.size === 0;

  /** The one for a new login: a person who is there already proves themselves within theirs. */
  forLogin(sub: string): Session {
    const present = this.bySub.get(sub);
    return present && !present.isLeaving ? present : new Session();
  }

  /** Called as the account is stored, so that a session and its tokens change at one moment. */
  assign(sub: string, session: Session) {
    this.bySub.set(sub, session);
  }

  end(sub: string) {
    this.bySub.get(sub)?.markLoggedOut();
    this.bySub.delete(sub);
  }

  endAll() {
    for (const sub of [...this.bySub.keys()]) this.end(sub);
  }

  /** Everybody who is signed in now. */
  present = (): Session[] => [...this.bySub.values()].filter(({ loggedOut }) => !loggedOut);
}
