import { sha256 } from '@ledgora/platform';
import type { IdentityAccessToken } from '../tokens';

/** Creates the idempotency key of a refresh: the service repeats its answer when a refresh is retried. */
export class IdempotencyTokenGenerator {
  generate = (
    { value, refreshToken }: IdentityAccessToken,
    randomSecret: string,
  ): Promise<string> => sha256(value + refreshToken + randomSecret);
}
