import { PromiseController } from '../client/PromiseController';

/** A sign-in that nobody has ended by then holds nobody up any longer. */
const LONGEST_AUTH = 30_000;
const REQUEST_TIMEOUT = 60_000;

class TimeoutError extends Error {
  override readonly name = 'TimeoutError';
}

async function failIfLate<T>(request: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>;
  const timeout = new Promise<never>((_, reject) => {
    const error = new TimeoutError(`Timeout after ${REQUEST_TIMEOUT} ms`);
    timer = setTimeout(() => reject(error), REQUEST_TIMEOUT);
  });
  return Promise.race([request, timeout]).finally(() => clearTimeout(timer));
}

class AuthState {
  /** Counted, not timed: whoever changes the phone's clock must not sign anybody out. */
  successes = 0;
  private pendingAuthController?: PromiseController;

  /** Gives false where a sign-in is under way already. */
  authStarted(): boolean {
    if (this.pendingAuthController) return false;
    const controller = new PromiseController();
    this.pendingAuthController = controller;
    const timer = setTimeout(() => this.authEnded(), LONGEST_AUTH);
    void controller.promise.then(() => clearTimeout(timer));
    return true;
  }
  isAuthenticating = () => this.pendingAuthController !== undefined;
  getPendingAuth = () => this.pendingAuthController?.promise;
  authEnded() {
    const controller = this.pendingAuthController;
    this.pendingAuthController = undefined;
    controller?.resolve();
  }
  authSuccess() {
    this.successes++;
    this.authEnded();
  }
  /** Whether a page that was asked for after so many sign-ins may still be that of nobody. */
  isAuthStale = (successes: number) => this.isAuthenticating() || successes < this.successes;
}

/** One web view's part in the sign-in that all share: the owner signs in, the others wait. */
export class AuthLease {
  /** How many sign-ins there had been when the last load began. */
  private lastLoad = 0;
  private owned?: Promise<void>;

  constructor(private readonly authState: AuthState) {}

  startLoading() {
    this.lastLoad = this.authState.successes;
  }
  isOwner = () => this.owned !== undefined;
  isAuthStale = () => !this.isOwner() && this.authState.isAuthStale(this.lastLoad);
  isAuthenticating = () => this.isOwner() && this.authState.isAuthenticating();
  getPendingAuth = () => (this.isOwner() ? undefined : this.authState.getPendingAuth());

  start() {
    if (!this.authState.authStarted()) return;
    const owned = this.authState.getPendingAuth();
    this.owned = owned;
    // By the time that this one ends, the lease may own the next.
    void owned?.then(() => {
      if (this.owned === owned) this.owned = undefined;
    });
  }
  end() {
    if (this.isOwner()) this.authState.authEnded();
    this.owned = undefined;
  }
  success() {
    if (this.isOwner()) this.authState.authSuccess();
    this.owned = undefined;
  }
}

/** All web views share their cookies, and so one sign-in. It belongs to one person, until the reset. */
export class AuthStateManager {
  private authState = new AuthState();
  private email?: string;
  private readonly members = new Set<() => void>();
  /** The one request to sign the web views in. */
  pendingAuth?: { email?: string; promise: Promise<unknown>; isGivenUp?: boolean };

  obtainLease = () => new AuthLease(this.authState);
  isAuthenticating = () => this.authState.isAuthenticating();

  reset() {
    this.authState = new AuthState();
    this.email = undefined;
    this.pendingAuth = undefined;
  }

  /** From now on the web views are this person's. `signInAgain` is called when they have lost their cookies. */
  enter(email: string | undefined, signInAgain: () => void): () => void {
    this.email = email;
    this.members.add(signInAgain);
    return () => void this.members.delete(signInAgain);
  }

  /** Nobody waits for the present sign-in any longer. */
  giveUp() {
    if (this.pendingAuth) this.pendingAuth.isGivenUp = true;
    this.authState.authEnded();
  }

  /** Joins the person's request, or makes one, which fails when it takes too long. */
  signIn(
    email: string | undefined,
    authenticate: () => Promise<unknown>,
    clearCookies: () => Promise<unknown>,
  ): Promise<unknown> {
    const pending = this.pendingAuth;
    if (pending && pending.email === email && !pending.isGivenUp) return pending.promise;
    // Without the cookies, what was given up ends, too.
    const start = pending?.isGivenUp ? clearCookies().catch(() => {}) : Promise.resolve();
    const request = start.then(authenticate);
    request.then(
      () => {
        if (email !== this.email) void this.startAnew(clearCookies);
      },
      // One that has failed left nothing behind.
      () => {},
    );
    const promise = failIfLate(request).finally(() => {
      if (this.pendingAuth?.promise === promise) this.pendingAuth = undefined;
    });
    this.pendingAuth = { email, promise };
    return promise;
  }

  /** Somebody who has gone was signed in late, and the present person must not see their pages. */
  private async startAnew(clearCookies: () => Promise<unknown>) {
    await clearCookies().catch(() => {});
    for (const signInAgain of [...this.members]) signInAgain();
  }
}

export const WebviewAuthStateManager = new AuthStateManager();
