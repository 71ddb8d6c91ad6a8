import { IdType, Observability } from '@ledgora/observability';
import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useSetAtom } from 'jotai';
import { type PropsWithChildren, useEffect, useRef } from 'react';
import { type GetBusinessScopeQuery, useAdminApolloClient, useBankingApolloClient } from '#api';
import { GetCoreFeaturesAndPermissionsDocument } from '#api/admin/shop';
import { GetBusinessScopeDocument, UpdateMerchantActionDocument } from '#api/banking/business';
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
import {
  isMissingPermissionError,
  isPaymentRequiredError,
  isShopWithNoBankingAccessError,
  isUserAuthCancelled,
} from '#core/errors';
import { useBetaFlags, useIsBusinessEntityPickerEnabled } from '#core/flags';
import { MerchantAction } from '#core/schema';
import { fetchLatestOptions } from './fetchLatestOptions';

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

const isRefused = (error: unknown) =>
  isPaymentRequiredError(error) ||
  isShopWithNoBankingAccessError(error) ||
  isMissingPermissionError(error);

/**
 * Loads one part of each workplace that the user switches to, and reloads it when `ask` is called.
 * When a reload fails, the loaded data stay.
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
      // After a refusal no data stay: with them the next failure would let the user in.
      (error) => ({ data: isRefused(error) ? undefined : currentWorkplace()[part]?.data, error }),
    );
    learn(about, { [part]: answer });
  }).current;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another workplace needs a new request
  useEffect(() => void ask(), [ask, isWanted, shopDomain, selectedBusiness?.businessId]);
  return ask;
}

/** Loads the selected business, and what the user may do in its shop. */
export function BusinessProvider({ children }: PropsWithChildren) {
  const { shopDomain, selectedBusiness, core, scope } = useWorkplace();
  const needsSelection = useIsBusinessEntityPickerEnabled();
  const { retryBetaFlags } = useBetaFlags();

  // Queries go through the clients directly: Apollo's hooks would start their work before a user
  // has signed in.
  const shopClient = useAdminApolloClient();
  const bankingClient = useBankingApolloClient();
  const askCore = useAnswer('core', !!shopDomain, async () => {
    const { data } = await shopClient.query({
      query: GetCoreFeaturesAndPermissionsDocument,
      ...fetchLatestOptions,
    });
    if (!data.shop) throw new Error('The shop did not answer');
    return {
      shopId: data.shop.id.split('/').pop(),
      shopName: data.shop.name,
      hasInitiatedOnboardingToBanking: data.shop.features.hasInitiatedOnboardingToBanking,
      userPermissions: data.currentStaffMember?.permissions.userPermissions ?? [],
    };
  });

  const mayLoadScope =
    !!core?.data?.hasInitiatedOnboardingToBanking && (!needsSelection || !!selectedBusiness);
  const askScope = useAnswer('scope', mayLoadScope, async (about) => {
    const { data } = await bankingClient.query({
      query: GetBusinessScopeDocument,
      ...fetchLatestOptions,
    });
    if (!data.business) throw new Error('The business did not answer');
    // Null means that the first sign-in isn't recorded yet; without the record that isn't known.
    if (data.business.merchantActionProgress?.mobileAppInitialSignIn === null)
      bankingClient
        .mutate({
          mutation: UpdateMerchantActionDocument,
          variables: { merchantAction: MerchantAction.MobileAppInitialSignIn },
        })
        .catch(() => {});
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
    const failures = [core?.error, scope?.error].filter(Boolean);
    // A user who cancelled the step-up isn't asked again just because the network is back.
    if (failures.length > 0 && !failures.some(isUserAuthCancelled)) reload.current();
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
