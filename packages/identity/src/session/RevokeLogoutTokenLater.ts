import type { ObservabilityClient } from '@ledgora/observability';
import { createLock } from '@ledgora/platform';
import type { IdentityStorage, RandomSecretPersistency } from '../storage';
import { type ClockSkewSecondsProvider, IdentityAccessToken } from '../tokens';
import type { TokenRevoker } from './TokenRevoker';

interface RevokeLaterRecord {
  idToken: string;
  refreshToken: string;
  accessToken: string;
  randomSecret: string;
  expiry: number;
  retries: number;
}

/** Stores tokens that couldn't be revoked during a logout, and retries at the next start of the app. */
export class RevokeLogoutTokenLater {
  static readonly STORAGE_KEY = 'RevokeLogoutTokenLater';
  static readonly MAX_RETRIES = 10;
  private readonly withLock = createLock();

  constructor(
    private readonly storage: IdentityStorage,
    private readonly revoker: TokenRevoker,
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

  async requestBackendToRevokeTokensWhichFailedToRevokeOnLogout(): Promise<void> {
    const records = await this.read();
    if (records.length === 0) return;
    // Identified by refresh tokens, since earlier logins have nothing else.
    const done = new Set<string>();
    for (const record of records) {
      const isRevoked = await this.revoke(record).then(
        () => true,
        () => false,
      );
      if (isRevoked || record.retries >= RevokeLogoutTokenLater.MAX_RETRIES)
        done.add(record.refreshToken);
    }
    const tried = new Set(records.map(({ refreshToken }) => refreshToken));
    await this.change((latest) =>
      latest
        .filter(({ refreshToken }) => !done.has(refreshToken))
        .map((record) =>
          tried.has(record.refreshToken) ? { ...record, retries: record.retries + 1 } : record,
        ),
    );
  }

  async clearPersistedData() {
    await this.withLock(() => this.storage.removeItem(RevokeLogoutTokenLater.STORAGE_KEY));
  }

  private revoke({ randomSecret, ...record }: RevokeLaterRecord): Promise<void> {
    const token = new IdentityAccessToken(
      { ...record, accountUuid: record.idToken, accessTokenExpirationDate: record.expiry },
      this.clockSkewSecondsProvider,
    );
    return this.revoker.revoke(token, { randomSecret });
  }

  private read = async (): Promise<RevokeLaterRecord[]> =>
    JSON.parse((await this.storage.getItem(RevokeLogoutTokenLater.STORAGE_KEY)) || '[]');

  private change = (edit: (records: RevokeLaterRecord[]) => RevokeLaterRecord[]) =>
    this.withLock(async () => {
      const records = JSON.stringify(edit(await this.read()));
      await this.storage.setItem(RevokeLogoutTokenLater.STORAGE_KEY, records);
    });
}
