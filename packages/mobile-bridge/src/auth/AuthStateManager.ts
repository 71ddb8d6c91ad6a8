import { answerWithin } from '@ledgora/platform';
import { PromiseController } from '../client/PromiseController';

/** The other web views don't wait longer than this for a sign-in. */
const LONGEST_AUTH = 30_000;
const REQUEST_TIMEOUT = 60_000;

class TimeoutError extends Error {
  override readonly name = 'TimeoutError';
}

async function failIfLate(request: Promise<unknown>) {
  const success = request.then(() => true);
  if (!(await answerWithin(REQUEST_TIMEOUT, success)))
    throw new TimeoutError(`Timeout after ${REQUEST_TIMEOUT} ms`);
}

class AuthState {
  /** A count instead of a time, so that a changed clock doesn't end the session. */
  successes = 0;
  private pendingAuthController?: PromiseController;

  /** Returns false if a sign-in is already in progress. */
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
  /** Whether a page that was requested after so many sign-ins may have been loaded signed out. */
  isAuthStale = (successes: number) => this.isAuthenticating() || successes < this.successes;
}

/** A lock on the sign-in that all web views share: its owner signs in, the others wait. */
export class AuthLease {
  /** The number of sign-ins when the last load began. */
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
    // The lease may already own the next sign-in when this one ends.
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

/** All web views share their cookies, and so one sign-in. It belongs to one user until `reset`. */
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

  /** Sets the user of the web views. `signInAgain` is called when their cookies were cleared. */
  enter(email: string | undefined, signInAgain: () => void): () => void {
    this.email = email;
    this.members.add(signInAgain);
    return () => void this.members.delete(signInAgain);
  }

  /** Stops waiting for the sign-in in progress, so that the next one doesn't join it. */
  giveUp() {
    if (this.pendingAuth) this.pendingAuth.isGivenUp = true;
    this.authState.authEnded();
  }

  /** Shares the user's pending request, or starts one. It rejects after a timeout. */
  signIn(
    email: string | undefined,
    authenticate: () => Promise<unknown>,
    clearCookies: () => Promise<unknown>,
  ): Promise<unknown> {
    const pending = this.pendingAuth;
    if (pending && pending.email === email && !pending.isGivenUp) return pending.promise;
    // Clearing the cookies also ends the sign-in that was given up.
    const start = pending?.isGivenUp ? clearCookies().catch(() => {}) : Promise.resolve();
    const request = start.then(authenticate);
    request.then(
      () => {
        if (email !== this.email) void this.startAnew(clearCookies);
      },
      // A failed request has set no cookies.
      () => {},
    );
    const promise = failIfLate(request).finally(() => {
      if (this.pendingAuth?.promise === promise) this.pendingAuth = undefined;
    });
    this.pendingAuth = { email, promise };
    return promise;
  }

  /** A late sign-in was for the previous user: their cookies must not show their pages to this one. */
  private async startAnew(clearCookies: () => Promise<unknown>) {
    await clearCookies().catch(() => {});
    for (const signInAgain of [...this.members]) signInAgain();
  }
}

export const WebviewAuthStateManager = new AuthStateManager();
