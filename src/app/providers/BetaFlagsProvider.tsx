import { Observability, ObservabilityFlagType } from '@ledgora/observability';
import { type PropsWithChildren, useCallback, useEffect, useMemo, useState } from 'react';
import { useShopBetaFlagsLazyQuery } from '#api/admin/shop';
import { useActiveShop } from '#core/business';
import { BetaFlagName, BetaFlagsContext, betaFlagRegistry } from '#core/flags';
import { getItem, saveItem } from '#core/storage';

const DAY_MS = 24 * 60 * 60 * 1000;
const names = Object.values(BetaFlagName);
const betaNames = names.map((name) => betaFlagRegistry[name].serverName);

interface ShopFlags {
  shopDomain: string;
  enabled: readonly BetaFlagName[];
  loadedAt: number;
}
const cacheKey = (shopDomain: string) => `BETA_FLAGS_${shopDomain}`;

/** Loads the active shop's flags. Those of the last day show at once, while newer ones are fetched. */
export function BetaFlagsProvider({ children }: PropsWithChildren) {
  const shopDomain = useActiveShop().activeShop?.shopDomain;
  const [newest, setNewest] = useState<ShopFlags>();
  const [load] = useShopBetaFlagsLazyQuery({ fetchPolicy: 'network-only' });
  const flags = newest?.shopDomain === shopDomain ? newest : undefined;

  const refresh = useCallback(
    async (isCurrent: () => boolean = () => true) => {
      if (!shopDomain) return;
      Observability.globals.clearFlags();
      const cached = await getItem<ShopFlags>(cacheKey(shopDomain)).catch(() => undefined);
      const usable = cached && Date.now() - cached.loadedAt < DAY_MS ? cached : undefined;
      if (usable && isCurrent())
        setNewest((known) => (known?.shopDomain === shopDomain ? known : usable));

      const { data } = await load({ variables: { betaNames } });
      if (!isCurrent()) return;
      const enabled = data?.shop
        ? names.filter((_, i) => data.shop?.enabledFlags[i])
        : (usable?.enabled ?? []);
      const answer: ShopFlags = { shopDomain, enabled, loadedAt: Date.now() };
      setNewest(answer);
      Observability.globals.addFlags(
        enabled.map((key) => ({ type: ObservabilityFlagType.Feature, key, variant: true })),
      );
      if (data?.shop)
        saveItem(cacheKey(shopDomain), answer).catch((error) =>
          Observability.logger.warn({
            tags: ['useBetaFlags', 'saveItem'],
            message: 'Failed to keep beta flags',
            error,
          }),
        );
    },
    [shopDomain, load],
  );

  useEffect(() => {
    let current = true;
    void refresh(() => current);
    return () => {
      current = false;
    };
  }, [refresh]);

  const value = useMemo(
    () => ({
      enabled: flags?.enabled,
      loading: !!shopDomain && !flags,
      refreshBetaFlags: () => refresh(),
    }),
    [flags, shopDomain, refresh],
  );
  return <BetaFlagsContext.Provider value={value}>{children}</BetaFlagsContext.Provider>;
}
