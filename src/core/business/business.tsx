import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useBetaFlags } from '#core/flags';
import type {
  FeatureStatus,
  ProductStatus,
  RemediationKind,
  RiskRestrictionStatus,
} from '#core/schema';
import { useActiveShop } from './activeShop';

export const businessFeatureCodes = [
  'ACH_PULL_TRANSACTION',
  'ACH_SAME_DAY_OUTBOUND',
  'CHECK_DEPOSITS',
  'US_CASH_VOUCHER',
  'WIRE_TRANSFER',
] as const;
export type BusinessFeatureCode = (typeof businessFeatureCodes)[number];
export type BusinessFeatures = Record<BusinessFeatureCode, { status: FeatureStatus }>;

/** The business that the app works on. Every field is absent until the business has loaded. */
export interface Business {
  /** The shop that owns the business, when its owner is a shop. */
  shopId?: string;
  /** The bank's own number for the business. Addresses of the API carry `publicUuid` instead. */
  businessId?: string;
  businessName?: string;
  publicUuid?: string;
  statusForBanking?: ProductStatus;
  riskRestrictions?: {
    remediationKind?: RemediationKind | null;
    status: RiskRestrictionStatus;
  }[];
  features?: BusinessFeatures;
}

export interface SelectedBusiness {
  /** The public UUID that addresses the business, not the number in `Business.businessId`. */
  businessId: string;
  businessName: string;
  shopDomain: string;
}

/** What the shop's own administration says of it and of the person who is signed in. */
export interface CoreFeatures {
  shopId?: string;
  shopName?: string;
  hasInitiatedOnboardingToBanking: boolean;
  userPermissions: readonly string[];
}

/** The newest answer for a shop or business; `key` tells for which. */
export interface Answer<Data> {
  key: string;
  data?: Data;
  error?: Error;
}

export interface BusinessQuery {
  loading: boolean;
  error?: Error;
}

interface BusinessState {
  business: Business;
  selectedBusiness?: SelectedBusiness;
  setSelectedBusiness(business: SelectedBusiness | undefined): void;
  scopeKey?: string;
  scope?: Answer<Business>;
  setScope(answer: Answer<Business>): void;
  core?: Answer<CoreFeatures>;
  setCore(answer: Answer<CoreFeatures>): void;
  /** Asks for everything again. Whoever loads the business puts it here. */
  reload: { current: () => void };
}

const noBusiness: Business = {};
const BusinessContext = createContext<BusinessState | undefined>(undefined);

/**
 * Holds the business; `BusinessProvider`, further inside, loads it. Answers carry the key of what
 * they were asked for, so that a switch hides the former business at once, however slow the new one.
 */
export function BusinessContextProvider({ children }: { children?: ReactNode }) {
  const { activeShop } = useActiveShop();
  const [selectedBusiness, setSelectedBusiness] = useState<SelectedBusiness>();
  const [newestScope, setScope] = useState<Answer<Business>>();
  const [newestCore, setCore] = useState<Answer<CoreFeatures>>();
  const reload = useRef(() => {});

  const shopKey = activeShop?.shopDomain;
  const scopeKey = shopKey && `${shopKey} ${selectedBusiness?.businessId ?? ''}`;
  const scope = newestScope?.key === scopeKey ? newestScope : undefined;
  const core = newestCore?.key === shopKey ? newestCore : undefined;
  const state = useMemo(
    () => ({
      business: scope?.data ?? noBusiness,
      selectedBusiness,
      setSelectedBusiness,
      scopeKey,
      scope,
      setScope,
      core,
      setCore,
      reload,
    }),
    [selectedBusiness, scopeKey, scope, core],
  );
  return <BusinessContext.Provider value={state}>{children}</BusinessContext.Provider>;
}

export function useBusinessState(): BusinessState {
  const state = useContext(BusinessContext);
  if (!state) throw new Error('This hook must be used within a BusinessContextProvider');
  return state;
}

export const useBusiness = (): Business => useBusinessState().business;

export function useSelectedBusiness() {
  const { selectedBusiness, setSelectedBusiness } = useBusinessState();
  return {
    selectedBusiness,
    setSelectedBusiness,
    clearSelectedBusiness: useCallback(() => setSelectedBusiness(undefined), [setSelectedBusiness]),
  };
}

/** The public UUID of the current business; nothing until it has loaded, or when it has none. */
export const useRootBusinessPublicUuid = (): string | undefined =>
  useBusinessState().business.publicUuid || undefined;

/**
 * Whether anything that decides what the person may see is still on its way, the moment between a
 * switch and its first request included.
 */
export function useBusinessQuery(): BusinessQuery {
  const { scope, core } = useBusinessState();
  const { activeShop } = useActiveShop();
  const { loading: flagsLoading } = useBetaFlags();
  const scopeExpected = !!core?.data?.hasInitiatedOnboardingToBanking;
  return {
    loading: !!activeShop && (!core || (scopeExpected && !scope) || flagsLoading),
    error: scope?.error,
  };
}

export const isBusinessFeatureEnabled = (
  features: BusinessFeatures | undefined,
  code: BusinessFeatureCode,
): boolean => features?.[code]?.status === 'enabled';
