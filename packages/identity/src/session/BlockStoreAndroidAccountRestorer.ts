import type { Account } from '../account';
import type { IdentityConfig } from '../config';
import { safeGetStringProperty } from '../errors';
import type { AnalyticsEventsCoordinator } from '../events';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { SettingsPersistency } from '../storage';
import type { BlockStoreService } from '../storage/BlockStoreService';
import { IdentityAccessToken, ZERO_SKEW } from '../tokens';
import { type AccountManagerImpl, issuedTokens } from './AccountManager';
import type { ClientIdOptimizations } from './ClientIdOptimizations';
import type { IdempotencyTokenGenerator } from './idempotencyToken';

export class BlockStoreRestoreError extends Error {
  override readonly name = 'BlockStoreRestoreError';

  constructor(
    message: string,
    readonly uuid: string,
    override readonly cause?: unknown,
  ) {
    super(message);
  }
}

export interface RestoreSummary {
  successCount: number;
  failedCount: number;
  skippedCount: number;
  firstRestoredAccountId: string | null;
}

/** Signs users in on a new phone with the tokens that were backed up on their previous one. */
export class BlockStoreAndroidAccountRestorer {
  constructor(
    private readonly blockStore: BlockStoreService,
    private readonly network: IdentityNetworkWrapper,
    private readonly accountManager: AccountManagerImpl,
    private readonly settings: SettingsPersistency,
    private readonly clientId: ClientIdOptimizations,
    private readonly config: IdentityConfig,
    private readonly analytics: AnalyticsEventsCoordinator,
    private readonly idempotencyTokens: IdempotencyTokenGenerator,
  ) {}

  getStoredAccountUUIDs = () => this.blockStore.getStoredAccountUUIDs();

  async restoreAccount(uuid: string): Promise<Account> {
    try {
      return await this.restore(uuid);
    } catch (failure) {
      const error =
        failure instanceof BlockStoreRestoreError
          ? failure
          : new BlockStoreRestoreError(
              `Failed to restore account from Block Store: ${(failure as Error).message}`,
              uuid,
              failure,
            );
      // After a network error the backup is kept for the next attempt.
      if (error.cause && failureCategoryOf(error) === 'auth')
        void this.blockStore.removeAccount(uuid);
      throw error;
    }
  }

  async restoreAllAccounts(presentUuids: ReadonlySet<string>): Promise<RestoreSummary> {
    const stored = await this.blockStore.getStoredAccountUUIDs();
    const selected = stored.filter((uuid) => !presentUuids.has(uuid));
    const skippedCount = stored.length - selected.length;
    const summary: RestoreSummary = {
      successCount: 0,
      failedCount: 0,
      skippedCount,
      firstRestoredAccountId: null,
    };
    if (stored.length === 0) return summary;
    const report = (type: string, attributes: Record<string, string | number>) =>
      this.analytics.emitEvent({ type, observePayload: { attributes } });
    if (selected.length === 0) {
      report('identity_mobile_device_migration', { result: 'skipped', skippedCount });
      return summary;
    }

    const accountCount = selected.length;
    report('identity_mobile_device_migration_started', { accountCount, skippedCount });
    const categories = new Set<string>();
    for (const uuid of selected) {
      try {
        const { userInfo } = await this.restoreAccount(uuid);
        summary.successCount += 1;
        summary.firstRestoredAccountId ??= userInfo.sub;
      } catch (error) {
        summary.failedCount += 1;
        categories.add(failureCategoryOf(error));
      }
    }
    const { successCount, failedCount } = summary;
    report('identity_mobile_device_migration', {
      result: successCount === 0 ? 'fail' : failedCount > 0 ? 'partial' : 'success',
      attemptedCount: accountCount,
      successCount,
      failedCount,
      skippedCount,
      ...(failedCount > 0 && { failureCategory: [...categories].sort().join(',') }),
    });
    return summary;
  }

  private async restore(uuid: string): Promise<Account> {
    const entry = await this.blockStore.getTokensForAccount(uuid);
    if (!entry?.refreshToken || !entry.idToken) {
      // If there is no entry, reading it may have failed.
      if (entry) void this.blockStore.removeAccount(uuid);
      throw new BlockStoreRestoreError(
        `No Block Store credentials found for account UUID: ${uuid}`,
        uuid,
      );
    }
    const { idToken } = entry;
    const { scopes } = this.config.identityOAuthConfig;
    const token = new IdentityAccessToken(
      { ...entry, accountUuid: uuid, accessToken: '', accessTokenExpirationDate: 0, scopes },
      ZERO_SKEW,
    );
    // The service repeats a lost answer for the same key, which differs between phones with the same backup.
    const idempotencyToken = await this.idempotencyTokens.generate(token);
    const answer = await this.network.exchangeTokens(this.clientId.getClientId(), token, {
      grantType: 'refresh',
      idempotencyToken,
    });
    // The old refresh token is used up: if the next step fails, only the new one can be retried.
    await this.blockStore.saveRawTokens({ uuid, idToken, refreshToken: answer.refresh_token });
    const tokens = issuedTokens(
      { ...answer, id_token: idToken },
      answer.scope ? answer.scope.split(' ') : scopes,
    );
    return this.accountManager.fetchUserInfoAndPersistAccount(tokens, {
      identityBearerToken: tokens.accessToken,
      isSharedDevice: await this.settings.isSharedDevice(),
    });
  }
}

function failureCategoryOf(error: unknown): 'network' | 'auth' | 'no_credentials' | 'unknown' {
  const cause = (error instanceof BlockStoreRestoreError && error.cause) || error;
  // Checked first, since the messages of the service's refusals vary.
  if ((cause as { isAuthError?: boolean }).isAuthError) return 'auth';
  const message = safeGetStringProperty(cause, 'message')?.toLowerCase() ?? '';
  // Checked before the numbers: this message contains the account's id, which could contain "401".
  if (message.includes('no block store credentials')) return 'no_credentials';
  if (/network|timeout|socket/.test(message)) return 'network';
  if (/invalid_grant|unauthorized|403|401/.test(message)) return 'auth';
  return 'unknown';
}
