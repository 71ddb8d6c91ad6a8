import { uuid } from '@ledgora/platform';
import type { IdentityStorage } from './identityStorage';

const RANDOM_SECRET_KEY = 'RandomSecret';

/** A random value for each installation. Idempotency tokens contain it, so that others can't guess them. */
export class RandomSecretPersistency {
  private secret?: Promise<string>;

  constructor(private readonly storage: IdentityStorage) {}

  getRandomSecret = (): Promise<string> => (this.secret ??= this.load());

  private async load() {
    const stored = await this.storage.getItem(RANDOM_SECRET_KEY);
    if (stored) return stored;
    const secret = uuid();
    await this.storage.setItem(RANDOM_SECRET_KEY, secret);
    return secret;
  }
}
