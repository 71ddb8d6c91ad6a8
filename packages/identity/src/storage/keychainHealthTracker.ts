import type { AnalyticsEventsCoordinator } from '../events';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const HEARTBEAT_MS = 3 * MINUTE_MS;

const errorTypes: Record<string, string> = {
  E_TIMEOUT_ERROR: 'timeout',
  E_CRYPTO_FAILED: 'cryptofailed',
  E_KEYSTORE_ACCESS_ERROR: 'keystoreAccess',
};
const errorTypeOf = (error: unknown) =>
  errorTypes[(error as { code?: string } | undefined)?.code ?? ''] ?? 'unknown';

const timeBuckets: [number, string][] = [
  [24 * HOUR_MS, '24h+'],
  [23 * HOUR_MS, '23-24h'],
  [21 * HOUR_MS, '21-23h'],
  [19 * HOUR_MS, '19-21h'],
  [17 * HOUR_MS, '17-19h'],
  [15 * HOUR_MS, '15-17h'],
  [13 * HOUR_MS, '13-15h'],
  [11 * HOUR_MS, '11-13h'],
  [9 * HOUR_MS, '9-11h'],
  [7 * HOUR_MS, '7-9h'],
  [5 * HOUR_MS, '5-7h'],
  [3 * HOUR_MS, '3-5h'],
  [HOUR_MS, '1-3h'],
  [50 * MINUTE_MS, '50-60m'],
  [40 * MINUTE_MS, '40-50m'],
  [30 * MINUTE_MS, '30-40m'],
  [20 * MINUTE_MS, '20-30m'],
  [10 * MINUTE_MS, '10-20m'],
  [0, '0-10m'],
];

function countBucket(count: number): string {
  if (count <= 5) return String(count);
  if (count <= 10) return '5-10';
  return count <= 20 ? '10-20' : '20+';
}

/** Counts how often secure storage fails while the app runs, and reports it regularly. */
export class KeychainHealthTracker {
  private totalOperations = 0;
  private successCount = 0;
  private mainCipher = 'unknown';
  private readonly ciphersUsed = new Set<string>();
  private sortedCiphers = '';
  private hasHadKeychainErrorEver = false;
  private usingSharedPrefsFallback = false;
  private hasEmittedCipherUsage = false;
  private readonly appStartTime = Date.now();
  private lastHeartbeatTime = this.appStartTime;
  private heartbeatCount = 0;

  constructor(private readonly events: AnalyticsEventsCoordinator) {}

  trackOperation() {
    this.totalOperations += 1;
  }

  recordSuccess(cipher: string) {
    this.successCount += 1;
    this.mainCipher = cipher;
    if (!this.ciphersUsed.has(cipher)) {
      this.ciphersUsed.add(cipher);
      this.sortedCiphers = this.getCiphersUsed().join(',');
    }
    this.beat();
  }

  recordEmptyRead() {
    this.successCount += 1;
    this.beat();
  }

  recordFailure() {
    this.hasHadKeychainErrorEver = true;
    this.beat();
  }

  setUsingSharedPrefsFallback(isUsed: boolean) {
    this.usingSharedPrefsFallback = isUsed;
  }

  getCurrentCipher = () => this.mainCipher;
  getHasHadKeychainError = () => this.hasHadKeychainErrorEver;
  getTotalOperations = () => this.totalOperations;
  getSuccessCount = () => this.successCount;
  getCiphersUsed = () => [...this.ciphersUsed].sort();
  getSuccessRate = () =>
    this.totalOperations === 0 ? 100 : Math.round((this.successCount / this.totalOperations) * 100);

  emitCipherUsageEvent(cipherType: string) {
    if (this.hasEmittedCipherUsage) return;
    this.hasEmittedCipherUsage = true;
    this.events.emitEvent({
      type: 'identity_mobile_keychain_cipher_usage',
      observePayload: { attributes: { cipherType } },
    });
  }

  emitStorageFailureEvent(tag: 'read' | 'write' | 'delete', error: unknown) {
    const errorType = errorTypeOf(error);
    if (errorType === 'unknown') return;
    this.emitFailure(
      {
        tag,
        errorType,
        mainCipher: this.mainCipher,
        ciphersUsed: this.sortedCiphers,
        hasHadKeychainErrorEver: this.hasHadKeychainErrorEver,
      },
      { status: 'failed', message: `Keychain ${tag} failed: ${errorType}`, tag },
      { errorType },
    );
  }

  emitShadowRecoveryEvent(operation: 'read', error: unknown) {
    const errorType = errorTypeOf(error);
    this.emitFailure(
      {
        tag: 'shadow_recovery',
        operation,
        errorType,
        mainCipher: this.mainCipher,
        hasHadKeychainErrorEver: true,
      },
      {
        status: 'success',
        message: `Keychain ${operation} failed, recovered from shadow copy`,
        tag: 'shadow_recovery',
      },
      { errorType, operation },
    );
  }

  emitFallbackActivatedEvent(reason: string, consecutiveFailures: number) {
    this.emitFailure(
      {
        tag: 'fallback_activated',
        errorType: reason,
        mainCipher: this.mainCipher,
        hasHadKeychainErrorEver: true,
      },
      { status: 'failed', message: `Keychain fallback activated: ${reason}`, tag: 'fallback' },
      { reason, consecutiveFailures: String(consecutiveFailures) },
    );
  }

  private emitFailure(
    attributes: Record<string, string | boolean>,
    log: { status: 'success' | 'failed'; message: string; tag: string },
    metadata: Record<string, string>,
  ) {
    this.events.emitEvent({
      type: 'identity_mobile_persistent_storage_failure',
      observePayload: { attributes },
      observeLogPayload: {
        status: log.status,
        message: log.message,
        tags: ['IdentityClient', 'PersistentStorage', log.tag],
        metadata: { ...metadata, ...this.counts() },
      },
    });
  }

  private counts = () => ({
    ciphersUsed: this.sortedCiphers,
    successCount: String(this.successCount),
    totalOperations: String(this.totalOperations),
  });

  private beat() {
    const now = Date.now();
    if (now - this.lastHeartbeatTime < HEARTBEAT_MS) return;
    this.lastHeartbeatTime = now;
    this.heartbeatCount += 1;
    const timeInAppMs = now - this.appStartTime;
    const successRate = this.getSuccessRate();
    this.events.emitEvent({
      type: 'identity_mobile_keychain_heartbeat',
      observePayload: {
        value: successRate,
        attributes: {
          heartbeatCountBucket: countBucket(this.heartbeatCount),
          timeInAppBucket: timeBuckets.find(([from]) => timeInAppMs >= from)?.[1] ?? '0-10m',
          mainCipher: this.mainCipher,
          ciphersUsed: this.sortedCiphers,
          hasHadKeychainErrorEver: this.hasHadKeychainErrorEver,
          usingSharedPrefsFallback: this.usingSharedPrefsFallback,
        },
      },
      observeLogPayload: {
        status: successRate >= 100 ? 'success' : 'failed',
        message: 'Keychain heartbeat',
        tags: ['IdentityClient', 'PersistentStorage', 'heartbeat'],
        metadata: {
          ...this.counts(),
          successRate: String(successRate),
          heartbeatCount: String(this.heartbeatCount),
          timeInAppMs: String(timeInAppMs),
        },
      },
    });
  }
}
