import { atom, useAtomValue, useSetAtom } from 'jotai';
import { createContext, type ReactNode, type RefObject, useContext, useRef } from 'react';
import { useBetaFlags } from '#core/flags';
import {
  type Business,
  type BusinessFeatureCode,
  type BusinessFeatures,
  type BusinessPublicUuid,
  type SelectedBusiness,
  switchWorkplaceState,
  type Workplace,
  workplaceState,
} from './workplace';

/** Reloads everything about the business. `BusinessProvider` sets the function. */
type Reload = RefObject<() => void>;
const BusinessContext = createContext<Reload | undefined>(undefined);

/** Wraps all components that read the business. `BusinessProvider`, further inside, loads it. */
export const BusinessContextProvider = ({ children }: { children?: ReactNode }) => (
  <BusinessContext value={useRef(() => {})}>{children}</BusinessContext>
);

export function useReloadBusiness(): Reload {
  const reload = useContext(BusinessContext);
  if (!reload) throw new Error('This hook must be used within a BusinessContextProvider');
  return reload;
}

/** The active shop and business, with everything that has been loaded about them. */
export function useWorkplace(): Workplace {
  useReloadBusiness();
  return useAtomValue(workplaceState);
}

export interface ActiveShop {
  shopDomain: string;
}

const shopDomainState = atom((get) => get(workplaceState).shopDomain);
const activeShopState = atom((get): ActiveShop | undefined => {
  const shopDomain = get(shopDomainState);
  return shopDomain ? { shopDomain } : undefined;
});

const switchActiveShopState = atom(null, (get, set, shop?: ActiveShop) => {
  // The selected business belongs to the former shop, so it is deselected.
  if (shop?.shopDomain !== get(shopDomainState))
    set(switchWorkplaceState, { shopDomain: shop?.shopDomain });
});

/** The shop whose banking business the app works on. */
export function useActiveShop() {
  return {
    activeShop: useAtomValue(activeShopState),
    switchActiveShop: useSetAtom(switchActiveShopState),
  };
}

const selectBusinessState = atom(null, (_get, set, selectedBusiness: SelectedBusiness) =>
  set(switchWorkplaceState, { shopDomain: selectedBusiness.shopDomain, selectedBusiness }),
);
const clearSelectedBusinessState = atom(null, (get, set) =>
  set(switchWorkplaceState, { shopDomain: get(shopDomainState) }),
);

/** The business that the user has selected. Selecting one also activates its shop. */
export function useSelectedBusiness() {
  return {
    selectedBusiness: useWorkplace().selectedBusiness,
    setSelectedBusiness: useSetAtom(selectBusinessState),
    clearSelectedBusiness: useSetAtom(clearSelectedBusinessState),
  };
}

const noBusiness: Business = {};
export const useBusiness = (): Business => useWorkplace().scope?.data ?? noBusiness;

/** The public UUID of the current business; undefined until it has loaded, or when it has none. */
export const useRootBusinessPublicUuid = (): BusinessPublicUuid | undefined =>
  useBusiness().publicUuid || undefined;

export interface BusinessQuery {
  loading: boolean;
  error?: Error;
}

/**
 * Whether anything that decides what the user may see is still loading. Includes the moment between
 * a switch and its first request.
 */
export function useBusinessQuery(): BusinessQuery {
  const { shopDomain, scope, core } = useWorkplace();
  const { loading: flagsLoading } = useBetaFlags();
  const scopeExpected = !!core?.data?.hasInitiatedOnboardingToBanking;
  return {
    loading: !!shopDomain && (!core || (scopeExpected && !scope) || flagsLoading),
    error: scope?.error,
  };
}

export const isBusinessFeatureEnabled = (
  features: BusinessFeatures | undefined,
  code: BusinessFeatureCode,
): boolean => features?.[code]?.status === 'enabled';
