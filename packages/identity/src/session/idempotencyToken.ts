import { sha256 } from '@ledgora/platform';
import type { PendingRefreshPersistency, RandomSecretPersistency } from '../storage';
import type { IdentityAccessToken } from '../tokens';

/** Creates the idempotency key of a refresh: the service repeats its answer when a refresh is retried. */
export class IdempotencyTokenGenerator {
  constructor(
    private readonly randomSecret: RandomSecretPersistency,
    private readonly pendingRefresh: PendingRefreshPersistency,
  ) {}

  async generate(token: IdentityAccessToken, randomSecret?: string): Promise<string> {
    const secret = randomSecret ?? (await this.randomSecret.getRandomSecret());
    return sha256(token.value + token.refreshToken + secret);
  }

  /** Returns the same key for the same refresh, even after a restart of the app. */
  async forRefresh(token: IdentityAccessToken, randomSecret?: string): Promise<string> {
    return this.pendingRefresh.nameRefresh(token, await this.generate(token, randomSecret));
  }
}
