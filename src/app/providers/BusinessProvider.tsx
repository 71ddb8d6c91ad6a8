import { IdType, Observability } from '@ledgora/observability';
import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useSetAtom } from 'jotai';
import { type PropsWithChildren, useEffect, useRef } from 'react';
import type { GetBusinessScopeQuery } from '#api';
import { useGetCoreFeaturesAndPermissionsLazyQuery } from '#api/admin/shop';
import {
  useGetBusinessScopeLazyQuery,
  useUpdateMerchantActionMutation,
} from '#api/banking/business';
import {
  type BankBusinessId,
  type Business,
  type BusinessFeatures,
  type BusinessPublicUuid,
  businessFeatureCodes,
  learnState,
  useCurrentWorkplace,
  useReloadBusiness,
  useWorkplace,
  type Workplace,
} from '#core/business';
import { useBetaFlags, useIsBusinessEntityPickerEnabled } from '#core/flags';
import { MerchantAction } from '#core/schema';

type Scope = NonNullable<GetBusinessScopeQuery['business']>;

function businessFrom(scope: Scope, selectedName: string | undefined): Business {
  return {
    shopId: scope.ownerType === 'shop' ? scope.ownerId : undefined,
    businessId: scope.id as BankBusinessId,
    businessName: selectedName ?? scope.name ?? undefined,
    publicUuid: (scope.publicUuid ?? undefined) as BusinessPublicUuid | undefined,
    statusForBanking: scope.statusForBanking ?? undefined,
    riskRestrictions: scope.riskRestrictions ?? [],
    features: Object.fromEntries(
      businessFeatureCodes.map((code) => [
        code,
        { status: scope.features?.find((feature) => feature.code === code)?.status ?? 'disabled' },
      ]),
    ) as BusinessFeatures,
  };
}

/**
 * Asks one thing about each workplace that the person comes to, and again when told to. A failed
 * repetition leaves what is already known.
 */
function useAnswer<Part extends 'core' | 'scope'>(
  part: Part,
  isWanted: boolean,
  load: (about: Workplace) => Promise<NonNullable<Workplace[Part]>['data']>,
) {
  const { shopDomain, selectedBusiness } = useWorkplace();
  const currentWorkplace = useCurrentWorkplace();
  const learn = useSetAtom(learnState);
  const latest = useRef({ isWanted, load });
  latest.current = { isWanted, load };

  const ask = useRef(async () => {
    if (!latest.current.isWanted) return;
    const about = currentWorkplace();
    const answer = await latest.current.load(about).then(
      (data) => ({ data }),
      (error) => ({ data: currentWorkplace()[part]?.data, error }),
    );
    learn(about, { [part]: answer });
  }).current;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another workplace is another question
  useEffect(() => void ask(), [ask, isWanted, shopDomain, selectedBusiness?.businessId]);
  return ask;
}

// A question about the former business must not be taken for the same one about the next.
const eachByItself = { context: { queryDeduplication: false } };

/** Loads the business that the person chose, and what the shop allows them. */
export function BusinessProvider({ children }: PropsWithChildren) {
  const { shopDomain, selectedBusiness, core, scope } = useWorkplace();
  const needsSelection = useIsBusinessEntityPickerEnabled();
  const { retryBetaFlags } = useBetaFlags();

  const [loadCore] = useGetCoreFeaturesAndPermissionsLazyQuery({
    fetchPolicy: 'cache-and-network',
  });
  const askCore = useAnswer('core', !!shopDomain, async () => {
    const { data, error } = await loadCore(eachByItself);
    if (!data?.shop) throw error ?? new Error('The shop did not answer');
    return {
      shopId: data.shop.id.split('/').pop(),
      shopName: data.shop.name,
      hasInitiatedOnboardingToBanking: data.shop.features.hasInitiatedOnboardingToBanking,
      userPermissions: data.currentStaffMember?.permissions.userPermissions ?? [],
    };
  });

  const [loadScope] = useGetBusinessScopeLazyQuery({ fetchPolicy: 'network-only' });
  const [updateMerchantAction] = useUpdateMerchantActionMutation();
  const mayLoadScope =
    !!core?.data?.hasInitiatedOnboardingToBanking && (!needsSelection || !!selectedBusiness);
  const askScope = useAnswer('scope', mayLoadScope, async (about) => {
    const { data, error } = await loadScope(eachByItself);
    if (!data?.business) throw error ?? new Error('The business did not answer');
    // Null says that it has never happened; a missing record says nothing.
    if (data.business.merchantActionProgress?.mobileAppInitialSignIn === null)
      updateMerchantAction({
        variables: { merchantAction: MerchantAction.MobileAppInitialSignIn },
      }).catch(() => {});
    return businessFrom(data.business, about.selectedBusiness?.businessName);
  });

  const reload = useReloadBusiness();
  reload.current = () => {
    void askCore();
    void askScope();
    retryBetaFlags();
  };
  useOnAppRefocus(() => reload.current());
  useOnNetworkBack(() => {
    if (core?.error || scope?.error) reload.current();
  });

  const shopId = core?.data?.shopId;
  useEffect(() => {
    Observability.globals.setId({ type: IdType.Shop, value: shopId });
  }, [shopId]);
  useEffect(() => {
    Observability.globals.setOther({ businessId: selectedBusiness?.businessId });
  }, [selectedBusiness?.businessId]);

  return children;
}
