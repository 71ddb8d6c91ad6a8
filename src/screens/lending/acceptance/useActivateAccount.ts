import { useI18n } from '@ledgora/i18n';
import { useBankingDrovanneProxyApolloClient } from '#api';
import {
  FundaraLineAcceptanceFlowStateDocument,
  useActivateFundaraLineAccountMutation,
} from '#api/bankingDrovanneProxy/lending';
import { useFetchLatest } from '#components/screen-data';
import { useTellResult } from '#components/toasts';
import { AuthChallengeCancelledError } from '#core/errors';
import { isNavigationPending, useOwnScreen } from '#core/navigation';
import { ToravelAccountStatus } from '#core/schema';
import {
  askBank,
  blockNavigationWhile,
  openPayments,
  useSubmission,
  watchUserSession,
} from '#core/submission';
import { offerStrings } from './strings';
import { useAgreement } from './useAgreement';
import { useForgetBusiness } from './useForgetBusiness';

/** Accepts the offer. `activateAccount` rejects unless the bank has opened the line of credit. */
export function useActivateAccount(onActivated: () => void) {
  const [i18n] = useI18n(offerStrings);
  // Kept out of the cache: the answer there would close the offer's page before the result is
  // shown.
  const askForAccount = useFetchLatest(
    FundaraLineAcceptanceFlowStateDocument,
    ({ toravelAccount }) => toravelAccount,
    { client: useBankingDrovanneProxyApolloClient(), skipsCache: true },
  );
  const [activate] = useActivateFundaraLineAccountMutation({ fetchPolicy: 'no-cache' });
  const { isSubmitting, submit } = useSubmission();
  const forgetBusiness = useForgetBusiness();
  const { close, isOpen, isOnTop } = useOwnScreen();
  const tell = useTellResult();
  const findAgreement = useAgreement();

  async function isAccepted(): Promise<boolean> {
    const account = await askForAccount().catch(() => undefined);
    return (
      account?.status === ToravelAccountStatus.Pending ||
      account?.status === ToravelAccountStatus.Active
    );
  }

  async function accept() {
    const isSameSession = watchUserSession();
    const agreement = await findAgreement();
    const wasUnanswered = agreement.unansweredAt.length > 0;
    await openPayments.begin(agreement, true);
    const answer = await askBank(
      () => activate({ variables: { input: {} } }),
      ({ toravelAccount }) => toravelAccount,
    );
    if (answer.status === 'cancelled') {
      if (!wasUnanswered) await openPayments.end(agreement);
      throw new AuthChallengeCancelledError('Not accepted');
    }
    // A refusal can also mean that an earlier attempt has succeeded without an answer.
    if (answer.status !== 'done' && !(await isAccepted())) {
      if (!isOpen()) tell('failure', i18n.translate('FundaraOfferScreen.stepActionFailedToast'));
      throw answer.error ?? new Error('Fundara account activation failed');
    }
    forgetBusiness();
    // The result can't be shown now; the next visit to the offer does that.
    if (!isSameSession()) return 'done';
    // A toast is needed if another screen is open, or about to open.
    const isHere = isOnTop();
    void openPayments.endOnceRead(agreement);
    if (!isHere || wasUnanswered || isNavigationPending())
      tell('success', i18n.translate('FundaraOfferScreen.submittedToast'));
    if (isHere) onActivated();
    else close();
    return 'done';
  }

  return {
    // Blocks navigation even if the page is closed: the user has to see the result of such an agreement.
    activateAccount: async () => void (await submit(() => blockNavigationWhile(accept))),
    isActivating: isSubmitting,
  };
}
