import { buildSettings } from '@ledgora/platform';
import { atom, useAtomValue } from 'jotai';
import { atomWithStorage, unwrap } from 'jotai/utils';
import { createContext, useContext, useMemo } from 'react';
import { createAtomStorage } from '#core/storage';

/** Feature flags that the server sets for each shop. */
export enum BetaFlagName {
  CheckDeposits = 'CheckDeposits',
  DomesticUsWires = 'DomesticUsWires',
  FundaraLineRollout = 'FundaraLineRollout',
  TimelineChart = 'TimelineChart',
}

interface BetaFlag {
  serverName: string;
  /** Flags that must be on, too, for this one to count as on. */
  dependsOn?: readonly BetaFlagName[];
}

export const betaFlagRegistry: Record<BetaFlagName, BetaFlag> = {
  [BetaFlagName.CheckDeposits]: { serverName: 'check_deposits' },
  [BetaFlagName.DomesticUsWires]: { serverName: 'domestic_us_wires' },
  [BetaFlagName.FundaraLineRollout]: { serverName: 'fundara_line_rollout' },
  [BetaFlagName.TimelineChart]: { serverName: 'e8c681d9' },
};

type Overrides = Partial<Record<BetaFlagName, boolean>>;
const storedOverrides = atomWithStorage<Overrides>(
  'BETA_FLAG_OVERRIDE_VALUES',
  {},
  createAtomStorage<Overrides>(),
  { getOnInit: true },
);
const loadedOverrides = unwrap(storedOverrides, (previous) => previous ?? {});

/** Overrides that a developer set on this phone. Release builds neither read nor write them. */
export const betaFlagOverridesState = atom(
  (get): Overrides => (buildSettings.flavour === 'release' ? {} : get(loadedOverrides)),
  (_get, set, overrides: Overrides) => {
    if (buildSettings.flavour !== 'release') return set(storedOverrides, overrides);
  },
);

export interface LoadedBetaFlags {
  /** The flags that are on for the active shop; undefined until they have loaded. */
  enabled?: readonly BetaFlagName[];
  loading: boolean;
  refreshBetaFlags(): Promise<void>;
  /** Loads the flags again if the last attempt failed. */
  retryBetaFlags(): void;
}

export const BetaFlagsContext = createContext<LoadedBetaFlags>({
  loading: false,
  refreshBetaFlags: async () => {},
  retryBetaFlags() {},
});

export function useBetaFlags() {
  const { enabled, loading, refreshBetaFlags, retryBetaFlags } = useContext(BetaFlagsContext);
  const overrides = useAtomValue(betaFlagOverridesState);
  return useMemo(() => {
    const isOn = (name: BetaFlagName): boolean =>
      !!enabled?.includes(name) && (betaFlagRegistry[name].dependsOn ?? []).every(isOn);
    return {
      isBetaFlagEnabled: (name: BetaFlagName, options?: { skipOverrideCheck?: boolean }): boolean =>
        (options?.skipOverrideCheck ? undefined : overrides[name]) ?? isOn(name),
      loading,
      refreshBetaFlags,
      retryBetaFlags,
    };
  }, [enabled, loading, refreshBetaFlags, retryBetaFlags, overrides]);
}

const useIsBetaFlagEnabled = (name: BetaFlagName) => useBetaFlags().isBetaFlagEnabled(name);
export const useIsCheckDepositsEnabled = () => useIsBetaFlagEnabled(BetaFlagName.CheckDeposits);
export const useIsDomesticUSWiresEnabled = () => useIsBetaFlagEnabled(BetaFlagName.DomesticUsWires);
export const useIsFundaraLineRolloutEnabled = () =>
  useIsBetaFlagEnabled(BetaFlagName.FundaraLineRollout);
