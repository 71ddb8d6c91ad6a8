import type { IdentityStorage } from '../storage';
import { nativeModule } from './nativeModule';

const LEFT_KEY = 'WebviewCookiesLeft';

/**
 * The cookies of all web views. If clearing them fails, that is stored: even after a restart they could sign the
 * next user in as the previous one.
 */
export class WebviewCookies {
  private areLeft?: Promise<boolean>;

  constructor(private readonly storage: IdentityStorage) {}

  async clearAll(): Promise<void> {
    await this.clear(() => nativeModule().clearAllWebviewCookies());
    if (!(await this.mayBeOfOthers())) return;
    this.areLeft = Promise.resolve(false);
    await this.storage.setItem(LEFT_KEY, 'false');
  }

  clearDomain = (domain: string) =>
    this.clear(() => nativeModule().clearDomainWebviewCookies(domain));

  mayBeOfOthers(): Promise<boolean> {
    // While the storage can't be read, it returns nothing: then cookies may be left.
    this.areLeft ??= this.storage.getItem(LEFT_KEY).then((left) => left !== 'false');
    return this.areLeft;
  }

  private async clear(run: () => Promise<void>) {
    try {
      await run();
    } catch (error) {
      this.areLeft = Promise.resolve(true);
      await this.storage.setItem(LEFT_KEY, 'true');
      throw error;
    }
  }
}
