import { sha256 } from '@ledgora/platform';
import type { IdentityAccessToken } from '../tokens';
import type { IdentityStorage } from './identityStorage';

const PENDING_REFRESH_KEY = 'PendingRefresh';

/**
 * Remembers under which name a refresh was sent. The app may be closed before the answer comes, and
 * protected accounts then start without the access token that the name was made of.
 */
export class PendingRefreshPersistency {
  constructor(private readonly storage: IdentityStorage) {}

  /** Gives a refresh the name that it was last sent under, or else the proposed one. */
  async nameRefresh(
    { value, refreshToken }: IdentityAccessToken,
    proposed: string,
  ): Promise<string> {
    const digest = await sha256(refreshToken);
    // A store that fails costs no more than this memory.
    if (value) {
      await this.storage.setItem(PENDING_REFRESH_KEY, `${digest} ${proposed}`).catch(() => false);
      return proposed;
    }
    const stored = await this.storage.getItem(PENDING_REFRESH_KEY).catch(() => '');
    const [sent, former] = stored.split(' ');
    return former && sent === digest ? former : proposed;
  }
}
