import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import type { FeatureStatus, ProductStatus, RemediationKind, RiskRestrictionStatus } from '#api';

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

export interface BusinessQuery {
  loading: boolean;
  error?: Error;
}

interface BusinessState {
  business: Business;
  setBusiness(business: Business): void;
  selectedBusiness?: SelectedBusiness;
  setSelectedBusiness(business: SelectedBusiness): void;
  clearSelectedBusiness(): void;
  query: BusinessQuery;
  setQuery(query: BusinessQuery): void;
}

const noBusiness: Business = {};
const idle: BusinessQuery = { loading: false };
const BusinessContext = createContext<BusinessState | undefined>(undefined);

/** Holds the business; `BusinessProvider`, further inside, loads it. */
export function BusinessContextProvider({ children }: { children?: ReactNode }) {
  const [business, setBusiness] = useState(noBusiness);
  const [selectedBusiness, setSelectedBusiness] = useState<SelectedBusiness>();
  const [query, setQuery] = useState(idle);
  const state = useMemo(
    () => ({
      business,
      setBusiness,
      selectedBusiness,
      setSelectedBusiness,
      clearSelectedBusiness: () => setSelectedBusiness(undefined),
      query,
      setQuery,
    }),
    [business, selectedBusiness, query],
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
  const { selectedBusiness, setSelectedBusiness, clearSelectedBusiness } = useBusinessState();
  return { selectedBusiness, setSelectedBusiness, clearSelectedBusiness };
}

/** The public UUID of the current business; nothing until it has loaded, or when it has none. */
export const useRootBusinessPublicUuid = (): string | undefined =>
  useBusinessState().business.publicUuid || undefined;

export const useBusinessQuery = (): BusinessQuery => useBusinessState().query;

export const isBusinessFeatureEnabled = (
  features: BusinessFeatures | undefined,
  code: BusinessFeatureCode,
): boolean => features?.[code]?.status === 'enabled';
