import type { Account } from '../account';
import type { IdentityAccessToken } from '../tokens';

const TIME_BEFORE_EXPIRATION_TO_PREFETCH_IN_MS = 60_000;
const LARGEST_JITTER_MS = 30_000;

/** Refreshes a token shortly before it expires, so that nobody has to wait for that. */
export class PrefetchIdentityAccessTokenService {
  private refreshTimeout?: ReturnType<typeof setTimeout>;
  private scheduledExpiryDate?: Date;

  constructor(
    private readonly onPrefetchTimeReached: (account: Account) => void,
    private readonly jitterGenerator = () => (Math.random() - 0.5) * 2 * LARGEST_JITTER_MS,
  ) {}

  schedulePrefetch({ account, token }: { account: Account; token: IdentityAccessToken }) {
    const { expiryDate } = token;
    if (!expiryDate || this.scheduledExpiryDate?.getTime() === expiryDate.getTime()) return;
    this.cancel();
    const delay =
      expiryDate.getTime() -
      Date.now() -
      TIME_BEFORE_EXPIRATION_TO_PREFETCH_IN_MS -
      this.jitterGenerator();
    if (delay <= 0) return;
    this.scheduledExpiryDate = expiryDate;
    this.refreshTimeout = setTimeout(() => {
      this.onPrefetchTimeReached(account);
      this.cancel();
    }, delay);
  }

  private cancel() {
    clearTimeout(this.refreshTimeout);
    this.refreshTimeout = undefined;
    this.scheduledExpiryDate = undefined;
  }
}
