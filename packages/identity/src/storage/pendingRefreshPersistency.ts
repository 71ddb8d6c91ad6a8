import { sha256 } from '@ledgora/platform';
import type { IdentityAccessToken } from '../tokens';
import type { IdentityStorage } from './identityStorage';
import { createLock } from './lock';

const PENDING_REFRESH_KEY = 'PendingRefresh';
const REMEMBERED = 10;

/**
 * Remembers under which names the latest refreshes were sent. Their answers may get lost, and of a
 * session's earlier logins, as of protected accounts after a start, only the refresh tokens are left,
 * without the access tokens that the names were made of.
 */
export class PendingRefreshPersistency {
  private readonly withLock = createLock();

  constructor(private readonly storage: IdentityStorage) {}

  /** Gives a refresh the name that it was last sent under, or else the proposed one. */
  nameRefresh = ({ value, refreshToken }: IdentityAccessToken, proposed: string): Promise<string> =>
    this.withLock(async () => {
      const digest = await sha256(refreshToken);
      // When the store fails, the refresh is merely sent under a new name.
      const stored = await this.storage.getItem(PENDING_REFRESH_KEY).catch(() => '');
      const sent = new Map([...stored.matchAll(/(\S+) (\S+)/g)].map(([, of, name]) => [of, name]));
      if (!value) return sent.get(digest) ?? proposed;

      sent.delete(digest);
      const latest = [...sent, [digest, proposed]].slice(-REMEMBERED);
      await this.storage.setItem(PENDING_REFRESH_KEY, latest.flat().join(' ')).catch(() => false);
      return proposed;
    });
}
