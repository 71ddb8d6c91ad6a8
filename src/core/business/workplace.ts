import { Observability } from '@ledgora/observability';
import { equal } from '@wry/equality';
import { atom, useStore } from 'jotai';
import { useCallback, useEffect } from 'react';
import type {
  FeatureStatus,
  ProductStatus,
  RemediationKind,
  RiskRestrictionStatus,
} from '#core/schema';

declare const kind: unique symbol;
/** Identifies a business in the API's addresses, and in the list that users choose from. */
export type BusinessPublicUuid = string & { readonly [kind]: 'public UUID' };
/** The bank's own number for a business, used in reports. */
export type BankBusinessId = string & { readonly [kind]: 'number of the bank' };

export const businessFeatureCodes = [
  'ACH_PULL_TRANSACTION',
  'ACH_SAME_DAY_OUTBOUND',
  'CHECK_DEPOSITS',
  'US_CASH_VOUCHER',
  'WIRE_TRANSFER',
] as const;
export type BusinessFeatureCode = (typeof businessFeatureCodes)[number];
export type BusinessFeatures = Record<BusinessFeatureCode, { status: FeatureStatus }>;

/** The business as the bank describes it. Every field is undefined until it has loaded. */
export interface Business {
  /** The shop that owns the business, when its owner is a shop. */
  shopId?: string;
  businessId?: BankBusinessId;
  businessName?: string;
  publicUuid?: BusinessPublicUuid;
  statusForBanking?: ProductStatus;
  riskRestrictions?: {
    remediationKind?: RemediationKind | null;
    status: RiskRestrictionStatus;
  }[];
  features?: BusinessFeatures;
}

export interface SelectedBusiness {
  businessId: BusinessPublicUuid;
  businessName: string;
  shopDomain: string;
  /** Whether the user can switch to another business. */
  hasOthers?: boolean;
}

/** What the shop's admin API returns about the shop and the user's permissions. */
export interface CoreFeatures {
  shopId?: string;
  shopName?: string;
  hasInitiatedOnboardingToBanking: boolean;
  userPermissions: readonly string[];
}

export interface Answer<Data> {
  data?: Data;
  error?: Error;
}

/**
 * The shop and the business that the user works on, with everything that has been loaded about
 * them. They are one record, so that a switch also drops the former business's data.
 */
export interface Workplace {
  readonly shopDomain?: string;
  readonly selectedBusiness?: SelectedBusiness;
  readonly core?: Answer<CoreFeatures>;
  readonly scope?: Answer<Business>;
}

/** Kept in memory only. */
export const workplaceState = atom<Workplace>({});

export const switchWorkplaceState = atom(
  null,
  (get, set, next: Pick<Workplace, 'shopDomain' | 'selectedBusiness'>) => {
    const { shopDomain } = get(workplaceState);
    // Selecting the same business again may change its name, but keeps the loaded data.
    if (isSameWorkplace(next, get(workplaceState)))
      return set(workplaceState, { ...get(workplaceState), ...next });
    if (next.shopDomain !== shopDomain)
      Observability.logger.info({
        tags: ['useActiveShop'],
        message: next.shopDomain
          ? `Setting active shop domain to ${next.shopDomain}`
          : `Clearing shop ${shopDomain}`,
      });
    set(workplaceState, next);
  },
);

/**
 * Errors count as different unless they are the same object: two with the same message can mean
 * different things.
 */
const isSameAnswer = (one?: Answer<unknown>, other?: Answer<unknown>) =>
  one?.error === other?.error && equal(one?.data, other?.data);

/** Adds loaded data to the workplace, unless the user has switched to another one meanwhile. */
export const learnState = atom(
  null,
  (get, set, about: Workplace, news: Pick<Workplace, 'core' | 'scope'>) => {
    const now = get(workplaceState);
    const next = { ...now, ...news };
    // The data are reloaded each time the user returns to the app. An equal answer must not render
    // every screen again.
    if (
      isSameWorkplace(now, about) &&
      !(isSameAnswer(next.core, now.core) && isSameAnswer(next.scope, now.scope))
    )
      set(workplaceState, next);
  },
);

export const isSameWorkplace = (one: Workplace, other: Workplace): boolean =>
  one.shopDomain === other.shopDomain &&
  one.selectedBusiness?.businessId === other.selectedBusiness?.businessId;

/**
 * Returns a function that reads the current workplace, also between a switch and the next render.
 */
export function useCurrentWorkplace(): () => Workplace {
  const store = useStore();
  return useCallback(() => store.get(workplaceState), [store]);
}

/** Calls back when the user switches to another shop or business, or to none. */
export function useOnOtherWorkplace(callback: () => void) {
  const store = useStore();
  useEffect(() => {
    let former = store.get(workplaceState);
    return store.sub(workplaceState, () => {
      const now = store.get(workplaceState);
      if (!isSameWorkplace(former, now)) callback();
      former = now;
    });
  }, [store, callback]);
}
