import type { StoredItem } from './identityStorage';
import type { NativeFallbackStorage } from './nativeFallbackStorage';

const FAILURE_STATE_KEY = '@identity_keychain_failure_state';
const RECONCILIATION_STATE_KEY = '@identity_reconciliation_state';
const MAX_FAILURES = 3;
const MAX_RECOVERY_ATTEMPTS = 3;
const RECOVERY_AFTER_MS = 7 * 24 * 60 * 60 * 1000;

export const SHARED_PREFERENCES = 'sharedPreferences';

interface FailureState {
  consecutiveFailures: number;
  lastFailureTimestamp: number;
  recoveryAttempts?: number;
}

interface ReconciliationState {
  active: true;
  reconciledKeys?: string[];
}

const nativeKey = (service: string) => `@identity_sp:${service}`;

/**
 * Moves all values to the host application's storage after the phone's secure storage has failed
 * three times in a row. Returns to secure storage a week later, three times at most. A `service` is
 * a value's key in secure storage.
 */
export class PersistentStorageSharedPrefsFallback {
  private useSharedPreferencesFallback = false;
  private failureState?: FailureState;
  private failureStateLoadPromise?: Promise<void>;
  private recoveryActive = false;
  private reconciledKeys = new Set<string>();
  private readonly pendingShadowWrites = new Map<string, Promise<unknown>>();

  constructor(
    private readonly enabled: boolean,
    private readonly nativeStorage: NativeFallbackStorage,
  ) {}

  isEnabled = () => this.enabled;
  isFallbackActive = () => this.useSharedPreferencesFallback;
  getConsecutiveFailures = () => this.failureState?.consecutiveFailures ?? 0;
  isRecoveryActive = () => this.recoveryActive;
  getReconciledKeysCount = () => this.reconciledKeys.size;
  isKeyPendingReconciliation = (service: string) =>
    this.recoveryActive && !this.reconciledKeys.has(service);

  forceActivate() {
    if (this.enabled) this.useSharedPreferencesFallback = true;
  }

  async shouldUseFallback(): Promise<boolean> {
    if (!this.enabled) return false;
    if (!this.useSharedPreferencesFallback)
      await (this.failureStateLoadPromise ??= this.loadAndApplyState());
    return this.useSharedPreferencesFallback;
  }

  private async loadAndApplyState() {
    const recovery = await this.read<ReconciliationState>(RECONCILIATION_STATE_KEY);
    if (recovery?.active === true) {
      this.recoveryActive = true;
      this.reconciledKeys = new Set(recovery.reconciledKeys ?? []);
    }
    const state = await this.read<FailureState>(FAILURE_STATE_KEY);
    if (!state || state.consecutiveFailures < MAX_FAILURES) return this.stayWithKeychain(state);

    const attempt = (state.recoveryAttempts ?? 0) + 1;
    const isOldEnough = Date.now() - state.lastFailureTimestamp >= RECOVERY_AFTER_MS;
    if (!isOldEnough || attempt > MAX_RECOVERY_ATTEMPTS) {
      this.failureState = state;
      this.useSharedPreferencesFallback = true;
      return this.endRecovery();
    }
    this.failureState = { ...state, consecutiveFailures: 0, recoveryAttempts: attempt };
    await this.write(FAILURE_STATE_KEY, this.failureState);
    if (this.recoveryActive) return;
    this.recoveryActive = true;
    this.reconciledKeys = new Set();
    await this.writeReconciliationState();
  }

  private async stayWithKeychain(state: FailureState | undefined) {
    const attempted = !!state?.recoveryAttempts;
    if (state?.consecutiveFailures === 0 && attempted && !this.recoveryActive)
      return this.remove(FAILURE_STATE_KEY);
    this.failureState = state;
    if (this.recoveryActive && !attempted) await this.endRecovery();
  }

  async recordFailure() {
    this.failureState = {
      ...this.failureState,
      consecutiveFailures: this.getConsecutiveFailures() + 1,
      lastFailureTimestamp: Date.now(),
    };
    await this.write(FAILURE_STATE_KEY, this.failureState);
    if (this.failureState.consecutiveFailures >= MAX_FAILURES)
      this.useSharedPreferencesFallback = true;
  }

  async recordSuccess() {
    if (this.getConsecutiveFailures() === 0) return;
    this.failureState = undefined;
    await this.remove(FAILURE_STATE_KEY);
    await this.endRecovery();
  }

  async markKeyReconciled(service: string) {
    if (!this.recoveryActive) return;
    this.reconciledKeys.add(service);
    await this.writeReconciliationState();
  }

  async getItemFromSharedPrefs(service: string): Promise<string> {
    return (await this.nativeStorage.getString(nativeKey(service)).catch(() => null)) ?? '';
  }

  async setItemToSharedPrefs(value: string, service: string): Promise<StoredItem | false> {
    try {
      await this.nativeStorage.setString(nativeKey(service), value);
      return { service, storage: SHARED_PREFERENCES };
    } catch {
      return false;
    }
  }

  async removeItemFromSharedPrefs(service: string): Promise<boolean> {
    try {
      await this.nativeStorage.removeString(nativeKey(service));
      return true;
    } catch {
      return false;
    }
  }

  /** Keeps a second copy of a value that secure storage might lose. */
  shadowWrite(value: string, service: string) {
    if (!this.enabled) return;
    const writing = this.setItemToSharedPrefs(value, service).then(() => {
      if (this.pendingShadowWrites.get(service) === writing)
        this.pendingShadowWrites.delete(service);
    });
    this.pendingShadowWrites.set(service, writing);
  }

  async awaitPendingShadowWrite(service: string) {
    await this.pendingShadowWrites.get(service);
  }

  private async endRecovery() {
    if (!this.recoveryActive) return;
    this.recoveryActive = false;
    this.reconciledKeys = new Set();
    await this.remove(RECONCILIATION_STATE_KEY);
  }

  private writeReconciliationState = () =>
    this.write(RECONCILIATION_STATE_KEY, {
      active: true,
      reconciledKeys: [...this.reconciledKeys],
    });

  private async read<State>(key: string): Promise<State | undefined> {
    try {
      return JSON.parse((await this.nativeStorage.getString(key)) ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  }

  private write = (key: string, state: object): Promise<void> =>
    this.nativeStorage.setString(key, JSON.stringify(state)).catch(() => {});
  private remove = (key: string): Promise<void> =>
    this.nativeStorage.removeString(key).catch(() => {});
}
