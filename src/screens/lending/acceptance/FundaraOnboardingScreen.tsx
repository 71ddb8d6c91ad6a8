import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useFundaraLineAcceptanceFlowStateQuery } from '#api/bankingDrovanneProxy/lending';
import { useShowToast, useTellResult } from '#components/toasts';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import type { ScreenProps } from '#core/navigation';
import { ToravelAccountStatus } from '#core/schema';
import { openPayments } from '#core/submission';
import { EmptyPage, FundaraLineAcceptanceFlowScreen } from './FundaraLineAcceptanceFlowScreen';
import { FundaraOfferPage } from './FundaraOfferPage';
import { leaveOffer } from './leaveOffer';
import { isFundaraProposalAccount } from './offerModel';
import { offerStrings } from './strings';
import { useAgreement } from './useAgreement';
import { useForgetBusiness } from './useForgetBusiness';

/** Shows the offer of credit and leads through its acceptance; closes if there is no offer. */
export function FundaraOnboardingScreen({ navigation }: ScreenProps<'FundaraOffer'>) {
  const [i18n] = useI18n(offerStrings);
  const { showErrorToast } = useShowToast();
  const tell = useTellResult();
  const business = useBusinessQuery();
  const publicUuid = useRootBusinessPublicUuid();
  const findAgreement = useAgreement();
  const forgetBusiness = useForgetBusiness();
  const isReady = !business.loading && !!publicUuid;
  const { data, loading, error, refetch } = useFundaraLineAcceptanceFlowStateQuery({
    fetchPolicy: 'network-only',
    skip: !isReady,
  });

  const account = data?.toravelAccount;
  const isProposal = isFundaraProposalAccount(account);
  const isLoading = business.loading || loading;
  const hasFailed = !isLoading && !!error;
  const isAccepted =
    !hasFailed &&
    (account?.status === ToravelAccountStatus.Pending ||
      account?.status === ToravelAccountStatus.Active);
  const isUnavailable = isReady && !isLoading && !isAccepted && (hasFailed || !isProposal);

  const hasLeft = useRef(false);
  /** Shows the success of an agreement whose result the user hasn't read. */
  async function tellUnreadSuccess() {
    const agreement = await findAgreement();
    if (agreement.unansweredAt.length === 0) return;
    tell('success', i18n.translate('FundaraOfferScreen.submittedToast'));
    await openPayments.endOnceRead(agreement);
  }
  const leave = useEffectEvent(() => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    // Other pages still show the offer.
    if (!hasFailed) forgetBusiness();
    if (isAccepted) {
      void tellUnreadSuccess();
      return leaveOffer(navigation, 'Wallet');
    }
    if (hasFailed) {
      Observability.meter.increment({ name: 'fundara_line_acceptance_flow_state_error' });
      Observability.logger.error({
        tags: ['FundaraOnboardingScreen'],
        message: 'Fundara Line acceptance flow state query failed',
        error,
      });
    }
    leaveOffer(navigation, 'Now');
    showErrorToast(i18n.translate('FundaraOfferScreen.unavailableToast'));
  });
  const isOver = isAccepted || isUnavailable;
  useEffect(() => {
    if (isOver) leave();
  }, [isOver]);

  if (isOver) return <EmptyPage />;
  if (account && isProposal)
    return (
      <FundaraLineAcceptanceFlowScreen
        account={account}
        navigation={navigation}
        refetch={async () => {
          if (isReady) await refetch();
        }}
        onActivated={() => {
          hasLeft.current = true;
          leaveOffer(navigation, 'Wallet');
        }}
      />
    );
  return (
    <FundaraOfferPage
      navigation={navigation}
      loading={isLoading}
      error={business.error ?? error}
      onApply={() => {}}
    />
  );
}
