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
/** Names a business in the API's addresses, and in the list that people choose from. */
export type BusinessPublicUuid = string & { readonly [kind]: 'public UUID' };
/** The bank's own number for a business, as reports carry it. */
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

/** What the bank says of a business. Every field is absent until the business has loaded. */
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

/** What the shop's own administration says of it and of the person who is signed in. */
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
 * The shop and the business that the person works on, with all that is known of them. It is one
 * record, so that a switch leaves nothing of the former business behind.
 */
export interface Workplace {
  readonly shopDomain?: string;
  readonly selectedBusiness?: SelectedBusiness;
  readonly core?: Answer<CoreFeatures>;
  readonly scope?: Answer<Business>;
}

/** It lasts until the app closes. */
export const workplaceState = atom<Workplace>({});

export const switchWorkplaceState = atom(
  null,
  (get, set, next: Pick<Workplace, 'shopDomain' | 'selectedBusiness'>) => {
    const { shopDomain } = get(workplaceState);
    // Chosen again, it may have another name, but what is known of it stays.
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

/** Two refusals may say the same and mean something else, so errors are never equal. */
const isSameAnswer = (one?: Answer<unknown>, other?: Answer<unknown>) =>
  one?.error === other?.error && equal(one?.data, other?.data);

/** Adds what has been learnt of a workplace, unless the person has left it meanwhile. */
export const learnState = atom(
  null,
  (get, set, about: Workplace, news: Pick<Workplace, 'core' | 'scope'>) => {
    const now = get(workplaceState);
    const next = { ...now, ...news };
    // Asked again at each return to the app; the same answer would draw every screen anew.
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

/** Reads the workplace of the moment: after a switch the new one, before anything is drawn anew. */
export function useCurrentWorkplace(): () => Workplace {
  const store = useStore();
  return useCallback(() => store.get(workplaceState), [store]);
}

/** Calls back when the person goes on to another shop or business, or to none. */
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
