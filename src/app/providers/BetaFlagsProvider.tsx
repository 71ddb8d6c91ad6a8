import { Observability, ObservabilityFlagType } from '@ledgora/observability';
import { useOnNetworkBack } from '@ledgora/platform';
import { type PropsWithChildren, useCallback, useEffect, useMemo, useState } from 'react';
import { useAdminApolloClient } from '#api';
import { ShopBetaFlagsDocument } from '#api/admin/shop';
import { useActiveShop, useCurrentWorkplace } from '#core/business';
import { BetaFlagName, BetaFlagsContext, betaFlagRegistry } from '#core/flags';
import { getItem, saveItem } from '#core/storage';
import { fetchLatestOptions } from './fetchLatestOptions';

const DAY_MS = 24 * 60 * 60 * 1000;
const names = Object.values(BetaFlagName);
const betaNames = names.map((name) => betaFlagRegistry[name].serverName);

interface ShopFlags {
  shopDomain: string;
  enabled: readonly BetaFlagName[];
  loadedAt: number;
}
interface NewestFlags extends ShopFlags {
  /** The servers didn't answer: these are the last known flags, or none. */
  hasFailed?: boolean;
}
const cacheKey = (shopDomain: string) => `BETA_FLAGS_${shopDomain}`;

/**
 * Loads the active shop's flags. Flags that were stored within the last day apply at once, while
 * new ones load.
 */
export function BetaFlagsProvider({ children }: PropsWithChildren) {
  const shopDomain = useActiveShop().activeShop?.shopDomain;
  const currentWorkplace = useCurrentWorkplace();
  const [newest, setNewest] = useState<NewestFlags>();
  const client = useAdminApolloClient();
  const flags = newest?.shopDomain === shopDomain ? newest : undefined;

  const refreshBetaFlags = useCallback(async () => {
    if (!shopDomain) return;
    const isCurrent = () => currentWorkplace().shopDomain === shopDomain;
    Observability.globals.clearFlags();
    const cached = await getItem<ShopFlags>(cacheKey(shopDomain)).catch(() => undefined);
    const usable = cached && Date.now() - cached.loadedAt < DAY_MS ? cached : undefined;
    if (usable && isCurrent())
      setNewest((known) => (known?.shopDomain === shopDomain ? known : usable));

    const shop = await client
      .query({
        query: ShopBetaFlagsDocument,
        variables: { betaNames },
        ...fetchLatestOptions,
      })
      .then(
        ({ data }) => data.shop,
        () => undefined,
      );
    if (!isCurrent()) return;
    const enabled = shop ? names.filter((_, i) => shop.enabledFlags[i]) : (usable?.enabled ?? []);
    const answer: ShopFlags = { shopDomain, enabled, loadedAt: Date.now() };
    setNewest({ ...answer, hasFailed: !shop });
    Observability.globals.addFlags(
      enabled.map((key) => ({ type: ObservabilityFlagType.Feature, key, variant: true })),
    );
    if (shop)
      saveItem(cacheKey(shopDomain), answer).catch((error) =>
        Observability.logger.warn({
          tags: ['useBetaFlags', 'saveItem'],
          message: 'Failed to keep beta flags',
          error,
        }),
      );
  }, [shopDomain, client, currentWorkplace]);
  useEffect(() => void refreshBetaFlags(), [refreshBetaFlags]);

  const hasFailed = !!flags?.hasFailed;
  const retryBetaFlags = useCallback(() => {
    if (hasFailed) void refreshBetaFlags();
  }, [hasFailed, refreshBetaFlags]);
  useOnNetworkBack(retryBetaFlags);

  const value = useMemo(
    () => ({
      enabled: flags?.enabled,
      loading: !!shopDomain && !flags,
      refreshBetaFlags,
      retryBetaFlags,
    }),
    [flags, shopDomain, refreshBetaFlags, retryBetaFlags],
  );
  return <BetaFlagsContext.Provider value={value}>{children}</BetaFlagsContext.Provider>;
}
