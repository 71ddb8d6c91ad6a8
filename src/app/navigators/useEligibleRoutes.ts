import { buildSettings, phone } from '@ledgora/platform';
import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { isBusinessFeatureEnabled, useBusiness } from '#core/business';
import { deviceFlagOverridesState, deviceFlags, useBetaFlags } from '#core/flags';
import type { RouteRecord } from '#core/navigation';
import { NotCapableScreen } from './NotCapableScreen';

/** The routes that are available for this user, shop and phone at present. */
export function useEligibleRoutes(routes: readonly RouteRecord[]): readonly RouteRecord[] {
  const { isBetaFlagEnabled } = useBetaFlags();
  const { features } = useBusiness();
  const overrides = useAtomValue(deviceFlagOverridesState);

  return useMemo(
    () =>
      routes.flatMap((route) => {
        const rule = route.eligibility;
        const isEligible =
          !rule ||
          ((!rule.internalOnly || buildSettings.isInternal) &&
            (!rule.developmentOnly || buildSettings.flavour !== 'release') &&
            (rule.platforms?.includes(phone.os) ?? true) &&
            (rule.flags ?? []).every((flag) => isBetaFlagEnabled(flag)) &&
            (rule.deviceFlags ?? []).every(
              (flag) => overrides[flag] ?? deviceFlags[flag].default,
            ) &&
            (rule.businessFeatures ?? []).every((code) =>
              isBusinessFeatureEnabled(features, code),
            ));
        if (isEligible) return [route];
        return rule?.fallback === 'not-capable' ? [{ ...route, component: NotCapableScreen }] : [];
      }),
    [routes, isBetaFlagEnabled, features, overrides],
  );
}
