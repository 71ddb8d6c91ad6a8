import { createLock, sha256 } from '@ledgora/platform';
import type { IdentityAccessToken } from '../tokens';
import type { IdentityStorage } from './identityStorage';

const PENDING_REFRESH_KEY = 'PendingRefresh';
const REMEMBERED = 10;

/**
 * Remembers the idempotency tokens of the latest refreshes, so that a refresh without a response
 * can be repeated. They are made from access tokens, which earlier logins and protected accounts no
 * longer have after a restart.
 */
export class PendingRefreshPersistency {
  private readonly withLock = createLock();

  constructor(private readonly storage: IdentityStorage) {}

  /** Returns the idempotency token with which this refresh was last sent, or else the proposed one. */
  nameRefresh = ({ value, refreshToken }: IdentityAccessToken, proposed: string): Promise<string> =>
    this.withLock(async () => {
      const digest = await sha256(refreshToken);
      // If the storage fails, the refresh is sent with a new idempotency token.
      const stored = await this.storage.getItem(PENDING_REFRESH_KEY).catch(() => '');
      const sent = new Map([...stored.matchAll(/(\S+) (\S+)/g)].map(([, of, name]) => [of, name]));
      if (!value) return sent.get(digest) ?? proposed;

      sent.delete(digest);
      const latest = [...sent, [digest, proposed]].slice(-REMEMBERED);
      await this.storage.setItem(PENDING_REFRESH_KEY, latest.flat().join(' ')).catch(() => false);
      return proposed;
    });
}
