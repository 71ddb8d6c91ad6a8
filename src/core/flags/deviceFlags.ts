import { buildSettings } from '@ledgora/platform';
import { atom, useAtomValue } from 'jotai';
import { atomWithStorage, unwrap } from 'jotai/utils';
import { createAtomStorage, PersistentStorageKey } from '#core/storage';

export const BUSINESS_ENTITY_PICKER_ENABLED_FLAG = 'BUSINESS_ENTITY_PICKER_ENABLED_FLAG';
export const ONBOARDING_ENABLED_FLAG = 'ONBOARDING_ENABLED_FLAG';
export const UNSTABLE_CANARY_ENABLED_FLAG = 'UNSTABLE_CANARY_ENABLED_FLAG';
export const KIVARO_ENABLED_FLAG = 'KIVARO_ENABLED_FLAG';
export const CASH_DEPOSITS_ENABLED_FLAG = 'CASH_DEPOSITS_ENABLED_FLAG';

/** Feature flags of this phone alone, with their default values. */
export const deviceFlags = {
  [BUSINESS_ENTITY_PICKER_ENABLED_FLAG]: { label: 'Business picker', default: true },
  [ONBOARDING_ENABLED_FLAG]: { label: 'Onboarding', default: false },
  [UNSTABLE_CANARY_ENABLED_FLAG]: { label: 'Unstable canary', default: false },
  [KIVARO_ENABLED_FLAG]: { label: 'Kivaro', default: false },
  [CASH_DEPOSITS_ENABLED_FLAG]: { label: 'Cash Deposits', default: false },
} as const;

export type DeviceFlag = keyof typeof deviceFlags;
type Overrides = Partial<Record<DeviceFlag, boolean>>;

const storedOverrides = atomWithStorage<Overrides>(
  PersistentStorageKey.DeviceFlagOverrideValues,
  {},
  createAtomStorage<Overrides>(),
  { getOnInit: true },
);
const loadedOverrides = unwrap(storedOverrides, (previous) => previous ?? {});

/** Overrides that a developer set on this phone. Release builds neither read nor write them. */
export const deviceFlagOverridesState = atom(
  (get): Overrides => (buildSettings.flavour === 'release' ? {} : get(loadedOverrides)),
  (_get, set, overrides: Overrides) => {
    if (buildSettings.flavour !== 'release') return set(storedOverrides, overrides);
  },
);

export const useDeviceFlag = (flag: DeviceFlag): boolean =>
  useAtomValue(deviceFlagOverridesState)[flag] ?? deviceFlags[flag].default;

export const useIsBusinessEntityPickerEnabled = () =>
  useDeviceFlag(BUSINESS_ENTITY_PICKER_ENABLED_FLAG);
export const useIsOnboardingEnabled = () => useDeviceFlag(ONBOARDING_ENABLED_FLAG);
export const useUnstableCanaryEnabled = () => useDeviceFlag(UNSTABLE_CANARY_ENABLED_FLAG);
export const useIsKivaroEnabled = () => useDeviceFlag(KIVARO_ENABLED_FLAG);
export const useIsCashDepositsEnabled = () => useDeviceFlag(CASH_DEPOSITS_ENABLED_FLAG);
