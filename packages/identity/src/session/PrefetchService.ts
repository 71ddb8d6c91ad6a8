import type { Account } from '../account';
import type { IdentityAccessToken } from '../tokens';
import type { Session } from './Session';

const TIME_BEFORE_EXPIRATION_TO_PREFETCH_IN_MS = 60_000;
const LARGEST_JITTER_MS = 30_000;

/** Refreshes a token shortly before it expires, so that no request has to wait for it. */
export class PrefetchIdentityAccessTokenService {
  private scheduled?: { session: Session; expiry: number; cancel(): void };

  constructor(
    private readonly onPrefetchTimeReached: (account: Account) => void,
    private readonly jitterGenerator = () => (Math.random() - 0.5) * 2 * LARGEST_JITTER_MS,
  ) {}

  schedulePrefetch({ account, token }: { account: Account; token: IdentityAccessToken }) {
    const { session } = account;
    const expiry = token.expiryDate.getTime();
    const isScheduled = this.scheduled?.session === session && this.scheduled.expiry === expiry;
    if (session.loggedOut || isScheduled) return;
    this.scheduled?.cancel();
    const delay =
      expiry - Date.now() - TIME_BEFORE_EXPIRATION_TO_PREFETCH_IN_MS - this.jitterGenerator();
    if (delay <= 0) return;

    const cancel = () => {
      clearTimeout(timer);
      session.signal.removeEventListener('abort', cancel);
      this.scheduled = undefined;
    };
    const timer = setTimeout(() => {
      cancel();
      this.onPrefetchTimeReached(account);
    }, delay);
    session.signal.addEventListener('abort', cancel);
    this.scheduled = { session, expiry, cancel };
  }
}
