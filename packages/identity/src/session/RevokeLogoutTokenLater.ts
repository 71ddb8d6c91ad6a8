import type { ObservabilityClient } from '@ledgora/observability';
import type { IdentityNetworkWrapper } from '../network/IdentityNetworkWrapper';
import type { IdentityStorage, RandomSecretPersistency } from '../storage';
import { createQueue } from '../storage/oneByOne';
import { type ClockSkewSecondsProvider, IdentityAccessToken } from '../tokens';
import type { IdempotencyTokenGenerator } from './idempotencyToken';
import { isLogoutDone } from './LogoutManager';
import type { OAuthTokenManager } from './TokenManager';

interface RevokeLaterRecord {
  idToken: string;
  refreshToken: string;
  accessToken: string;
  randomSecret: string;
  expiry: number;
  retries: number;
}

/** Tokens whose session could not be ended at the service. The next start tries it again. */
export class RevokeLogoutTokenLater {
  static readonly STORAGE_KEY = 'RevokeLogoutTokenLater';
  static readonly MAX_RETRIES = 10;
  private readonly inTurn = createQueue();

  constructor(
    private readonly storage: IdentityStorage,
    private readonly network: IdentityNetworkWrapper,
    private readonly tokenManager: OAuthTokenManager,
    private readonly idempotencyTokenGenerator: IdempotencyTokenGenerator,
    private readonly randomSecret: RandomSecretPersistency,
    private readonly observabilityClient: ObservabilityClient,
    private readonly clockSkewSecondsProvider: ClockSkewSecondsProvider,
  ) {}

  async backendFailedToRevokeTokenOnLogoutRevokeNextAppLaunch(
    token: IdentityAccessToken,
  ): Promise<void> {
    const { idToken, refreshToken, value: accessToken, expiryDate } = token;
    const expiry = expiryDate.getTime();
    try {
      const randomSecret = await this.randomSecret.getRandomSecret();
      const record = { idToken, refreshToken, accessToken, randomSecret, expiry, retries: 0 };
      await this.change((records) => [...records, record]);
    } catch (error) {
      this.observabilityClient.logger.warn({
        tags: [
          'IdentityClient',
          'RevokeLogoutTokenLater',
          'backendFailedToRevokeTokenOnLogoutRevokeNextAppLaunch',
        ],
        message: 'Unable to save tokens for a later revocation',
        error,
      });
    }
  }

  async requestBackendToRevokeTokensWhichFailedToRevokeOnLogout(
    clientId: Promise<string>,
  ): Promise<void> {
    const records = await this.read();
    if (records.length === 0) return;
    const done = new Set<string>();
    for (const record of records) {
      const isRevoked = await this.revoke(record, clientId).catch(() => false);
      if (isRevoked || record.retries >= RevokeLogoutTokenLater.MAX_RETRIES)
        done.add(record.idToken);
    }
    const tried = new Set(records.map(({ idToken }) => idToken));
    await this.change((latest) =>
      latest
        .filter(({ idToken }) => !done.has(idToken))
        .map((record) =>
          tried.has(record.idToken) ? { ...record, retries: record.retries + 1 } : record,
        ),
    );
  }

  async clearPersistedData() {
    await this.inTurn(() => this.storage.removeItem(RevokeLogoutTokenLater.STORAGE_KEY));
  }

  private async revoke(record: RevokeLaterRecord, clientId: Promise<string>): Promise<boolean> {
    const token = new IdentityAccessToken(
      { ...record, accountUuid: record.idToken, accessTokenExpirationDate: record.expiry },
      this.clockSkewSecondsProvider,
    );
    if (token.isExpired) {
      const { randomSecret } = record;
      const idempotencyToken = await this.idempotencyTokenGenerator.generate(token, randomSecret);
      await this.tokenManager.dangerouslyRefreshIdentityAccessTokens(
        await clientId,
        token,
        idempotencyToken,
      );
    }
    return isLogoutDone(await this.network.logout(token));
  }

  private read = async (): Promise<RevokeLaterRecord[]> =>
    JSON.parse((await this.storage.getItem(RevokeLogoutTokenLater.STORAGE_KEY)) || '[]');

  private change = (edit: (records: RevokeLaterRecord[]) => RevokeLaterRecord[]) =>
    this.inTurn(async () => {
      const records = JSON.stringify(edit(await this.read()));
      await this.storage.setItem(RevokeLogoutTokenLater.STORAGE_KEY, records);
    });
}
