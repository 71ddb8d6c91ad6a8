import { IdType, Observability } from '@ledgora/observability';
import { useOnAppRefocus } from '@ledgora/platform';
import { type PropsWithChildren, useEffect, useRef } from 'react';
import type { GetBusinessScopeQuery } from '#api';
import { useGetCoreFeaturesAndPermissionsLazyQuery } from '#api/admin/shop';
import {
  useGetBusinessScopeLazyQuery,
  useUpdateMerchantActionMutation,
} from '#api/banking/business';
import {
  type Answer,
  type Business,
  type BusinessFeatures,
  businessFeatureCodes,
  type CoreFeatures,
  useActiveShop,
  useBusinessState,
} from '#core/business';
import { useIsBusinessEntityPickerEnabled } from '#core/flags';
import { MerchantAction } from '#core/schema';

type Scope = NonNullable<GetBusinessScopeQuery['business']>;

function businessFrom(scope: Scope, selectedName: string | undefined): Business {
  return {
    shopId: scope.ownerType === 'shop' ? scope.ownerId : undefined,
    businessId: scope.id,
    businessName: selectedName ?? scope.name ?? undefined,
    publicUuid: scope.publicUuid ?? undefined,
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
 * Asks again whenever the key changes and when the app comes back. What a former key still brings
 * is dropped, and a failed repetition leaves what is already known.
 */
function useAnswerFor<Data>(
  key: string | undefined,
  known: Answer<Data> | undefined,
  setAnswer: (answer: Answer<Data>) => void,
  load: () => Promise<Data>,
) {
  const newest = useRef({ key, known, load });
  newest.current = { key, known, load };

  const ask = useRef(async () => {
    const asked = newest.current.key;
    if (!asked) return;
    const answer = await newest.current.load().then(
      (data): Answer<Data> => ({ key: asked, data }),
      (error): Answer<Data> => ({ key: asked, data: newest.current.known?.data, error }),
    );
    if (newest.current.key === asked) setAnswer(answer);
  }).current;

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key is what a new question is for
  useEffect(() => void ask(), [ask, key]);
  return ask;
}

/** Loads the business that the person chose, and what the shop allows them. */
export function BusinessProvider({ children }: PropsWithChildren) {
  const shopDomain = useActiveShop().activeShop?.shopDomain;
  const state = useBusinessState();
  const { selectedBusiness, scopeKey, scope, setScope, core, setCore } = state;
  const needsSelection = useIsBusinessEntityPickerEnabled();

  const [loadCore] = useGetCoreFeaturesAndPermissionsLazyQuery({
    fetchPolicy: 'cache-and-network',
  });
  const askCore = useAnswerFor<CoreFeatures>(shopDomain, core, setCore, async () => {
    const { data, error } = await loadCore();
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
  const mayLoad =
    !!core?.data?.hasInitiatedOnboardingToBanking && (!needsSelection || !!selectedBusiness);
  const askScope = useAnswerFor<Business>(
    mayLoad ? scopeKey : undefined,
    scope,
    setScope,
    async () => {
      const { data, error } = await loadScope();
      if (!data?.business) throw error ?? new Error('The business did not answer');
      // Null says that it has never happened; a missing record says nothing.
      if (data.business.merchantActionProgress?.mobileAppInitialSignIn === null)
        updateMerchantAction({
          variables: { merchantAction: MerchantAction.MobileAppInitialSignIn },
        }).catch(() => {});
      return businessFrom(data.business, selectedBusiness?.businessName);
    },
  );

  state.reload.current = () => {
    void askCore();
    void askScope();
  };
  useOnAppRefocus(() => state.reload.current());

  const shopId = core?.data?.shopId;
  useEffect(() => {
    Observability.globals.setId({ type: IdType.Shop, value: shopId });
  }, [shopId]);
  useEffect(() => {
    Observability.globals.setOther({ businessId: selectedBusiness?.businessId });
  }, [selectedBusiness?.businessId]);

  return children;
}
