import { createLock, identityModule } from '@ledgora/platform';
import type { Account } from '../account';
import type { Experiments } from '../experiments';

export interface BlockStoreEntry {
  /** The account's `sub`. */
  uuid: string;
  idToken: string;
  refreshToken: string;
}

/**
 * Copies the accounts' tokens to a store that moves to the user's next phone. Failures are ignored:
 * the user then only has to sign in there.
 */
export class BlockStoreService {
  /** Keeps a removal from overtaking the write before it. */
  private readonly withLock = createLock();

  constructor(
    private readonly isReadEnabled: boolean,
    private readonly experiments: Experiments,
  ) {}

  async saveTokensForAccount(account: Account): Promise<void> {
    if (!this.isReadEnabled || !account.isLoggedIn) return;
    const { idToken, refreshToken } = account.identityAccessToken;
    await this.saveRawTokens({ uuid: account.userInfo.sub, idToken, refreshToken });
  }

  saveRawTokens = ({ uuid, idToken, refreshToken }: BlockStoreEntry): Promise<void> =>
    this.bestEffort(undefined, async (store) => {
      if (await this.experiments.getExperiment('blockStoreAndroidWriteEnabled'))
        await store.saveBlockStoreTokensAndroid(uuid, idToken, refreshToken);
    });

  getStoredAccountUUIDs = (): Promise<string[]> =>
    this.bestEffort([], (store) => store.getBlockStoreAccountUUIDsAndroid());

  getTokensForAccount = (uuid: string): Promise<BlockStoreEntry | null> =>
    this.bestEffort(null, async (store) => {
      const tokens = await store.getBlockStoreTokensForIdAndroid(uuid);
      return tokens && { uuid, ...tokens };
    });

  removeAccount = (uuid: string): Promise<void> =>
    this.bestEffort(undefined, (store) => store.removeBlockStoreAccountAndroid(uuid));

  async removeAllAccounts(): Promise<void> {
    for (const uuid of await this.getStoredAccountUUIDs()) await this.removeAccount(uuid);
  }

  private async bestEffort<Result>(
    otherwise: Result,
    work: (store: NonNullable<typeof identityModule>) => Promise<Result>,
  ): Promise<Result> {
    const store = identityModule;
    if (!this.isReadEnabled || !store) return otherwise;
    return this.withLock(() => work(store)).catch(() => otherwise);
  }
}
