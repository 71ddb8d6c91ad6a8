import { sha256 } from '@ledgora/platform';
import type { IdentityAccessToken } from '../tokens';

/** Names a refresh, so that the service gives the same answer to its repetition. */
export class IdempotencyTokenGenerator {
  generate = (
    { value, refreshToken }: IdentityAccessToken,
    randomSecret: string,
  ): Promise<string> => sha256(value + refreshToken + randomSecret);
}
