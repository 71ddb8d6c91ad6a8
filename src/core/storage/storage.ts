import { Observability } from '@ledgora/observability';
import { INSTALL_ID_ASYNC_STORAGE_KEY, keyStore } from '@ledgora/platform';
import { createJSONStorage } from 'jotai/utils';

/** Keys that a logout keeps. */
export const PersistentStorageKey = {
  HasFeedbackDisplayed: 'HAS_FEEDBACK_DISPLAYED',
  SessionCount: 'SESSION_COUNT',
  PushIntroDismissableHandler: 'PUSH_INTRO_DISMISSABLE_HANDLER',
  ApyBadgeHasFlashed: 'APY_BADGE_HAS_FLASHED',
  InAppDebuggerEnabled: 'IN_APP_DEBUGGER_ENABLED',
  DeviceFlagOverrideValues: 'DEVICE_FLAG_OVERRIDE_VALUES',
  CameraPermissionBlocked: 'CAMERA_PERMISSION_BLOCKED',
} as const;

export const getStoredBusinessKey = (userId: string) => `STORED_BUSINESS_${userId}`;
export const getStoredDestinationKey = (userId: string) => `STORED_DESTINATION_${userId}`;
export const OPEN_PAYMENT_KEY_PREFIX = 'OPEN_PAYMENTS_';
/** Whether the next user is the same one, without storing who it was. */
export const LAST_PERSON_KEY = 'SIGNED_IN_PERSON';
/** Set while the phone may still receive notifications for a user who has signed out. */
export const FORMER_PUSH_TOKEN_KEY = 'FORMER_PUSH_TOKEN';

/** The stored value; undefined when there is none or it isn't valid JSON. */
export async function getItem<T>(key: string): Promise<T | undefined> {
  const text = await keyStore.getItem(key);
  if (text === null) return undefined;
  try {
    return JSON.parse(text) as T;
  } catch (error) {
    Observability.logger.error({
      tags: ['asyncStorage', 'getItem'],
      message: 'Exception parsing as JSON',
      error,
    });
    return undefined;
  }
}

/** Only logs a failure because the phone's storage is full, so that the user can go on. */
export async function saveItem(key: string, value: unknown): Promise<void> {
  try {
    await keyStore.setItem(key, JSON.stringify(value));
  } catch (error) {
    const reason = error instanceof Error ? error.message : String(error);
    if (!/database or disk is full|no space left on device/i.test(reason)) throw error;
    Observability.logger.warn({
      tags: ['asyncStorage', 'saveItem'],
      message: 'Failed to save item - device storage full',
      error,
    });
  }
}

export const removeItem = (key: string): Promise<void> => keyStore.removeItem(key);

export const multiRemove = (keys: readonly string[]): Promise<void> => keyStore.multiRemove(keys);

/**
 * Removes all personal data at a logout. The phone's own settings stay, and so do payments whose
 * outcome is unknown: after the next login they must not be paid twice.
 */
export async function removeTransientKeys(): Promise<void> {
  const kept = new Set<string>([
    INSTALL_ID_ASYNC_STORAGE_KEY,
    LAST_PERSON_KEY,
    FORMER_PUSH_TOKEN_KEY,
    ...Object.values(PersistentStorageKey),
  ]);
  const isKept = (key: string) => kept.has(key) || key.startsWith(OPEN_PAYMENT_KEY_PREFIX);
  await keyStore.multiRemove((await keyStore.getAllKeys()).filter((key) => !isKept(key)));
}

/** Stores a persisted atom's value as JSON in the key-value store. */
export const createAtomStorage = <T>() => createJSONStorage<T>(() => keyStore);
