import type { IdentityStorage } from '../storage';
import { nativeModule } from './nativeModule';

const LEFT_KEY = 'WebviewCookiesLeft';

/**
 * The cookies of all web views. Where the phone fails to clear them, it remembers that: they may sign the next
 * person in as the former one, also after a new start.
 */
export class WebviewCookies {
  private areLeft?: Promise<boolean>;

  constructor(private readonly storage: IdentityStorage) {}

  async clearAll(): Promise<void> {
    await this.clear(() => nativeModule().clearAllWebviewCookies());
    if (!(await this.mayBeOfOthers())) return;
    this.areLeft = Promise.resolve(false);
    await this.storage.removeItem(LEFT_KEY);
  }

  clearDomain = (domain: string) =>
    this.clear(() => nativeModule().clearDomainWebviewCookies(domain));

  mayBeOfOthers(): Promise<boolean> {
    this.areLeft ??= this.storage.getItem(LEFT_KEY).then((left) => left === 'true');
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
