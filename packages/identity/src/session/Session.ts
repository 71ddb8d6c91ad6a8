import { LogoutMarker } from '../tokens';

/**
 * A user's session, from the login until a logout or a kick-out. Requests keep a reference to it and fail once it
 * has ended; another login begins another session.
 */
export class Session extends LogoutMarker {
  private static count = 0;
  readonly id = ++Session.count;
  private readonly ending = new AbortController();
  private hasBegunToLeave = false;

  /** Aborts when the session ends. */
  get signal(): AbortSignal {
    return this.ending.signal;
  }

  /** True from the start of a logout: errors of the servers aren't reported to the user any more. */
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

/** The sessions of the accounts on this phone, by the user's `sub`. */
export class Sessions {
  private readonly bySub = new Map<string, Session>();

  /** The session of a stored account. After a start of the app each account begins a new one. */
  of(sub: string): Session {
    const known = this.bySub.get(sub);
    if (known) return known;
    const session = new Session();
    this.bySub.set(sub, session);
    return session;
  }

  has = (sub: string): boolean => this.bySub.has(sub);
  isEmpty = (): boolean => this.bySub.size === 0;

  /** The session for a login: a user who is already signed in keeps theirs. */
  forLogin(sub: string): Session {
    const present = this.bySub.get(sub);
    return present && !present.isLeaving ? present : new Session();
  }

  /** Called when the account is stored, so that its session and tokens change together. */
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

  /** The sessions of all signed-in users. */
  present = (): Session[] => [...this.bySub.values()].filter(({ loggedOut }) => !loggedOut);
}
