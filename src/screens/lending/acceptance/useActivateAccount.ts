import { useI18n } from '@ledgora/i18n';
import { useBankingDrovanneProxyApolloClient } from '#api';
import {
  FundaraLineAcceptanceFlowStateDocument,
  useActivateFundaraLineAccountMutation,
} from '#api/bankingDrovanneProxy/lending';
import { useAskAnew } from '#components/screen-data';
import { useTellResult } from '#components/toasts';
import { AuthChallengeCancelledError } from '#core/errors';
import { isWantedElsewhere, useOwnScreen } from '#core/navigation';
import { ToravelAccountStatus } from '#core/schema';
import { askBank, holdUpFor, openPayments, useSubmission, watchPresence } from '#core/submission';
import { offerStrings } from './strings';
import { useAgreement } from './useAgreement';
import { useForgetBusiness } from './useForgetBusiness';

/** Accepts the offer. The returned function fails unless the bank has opened the line of credit. */
export function useActivateAccount(onActivated: () => void) {
  const [i18n] = useI18n(offerStrings);
  // In the cache the answer would end the offer's page before anybody is told.
  const askForAccount = useAskAnew(
    FundaraLineAcceptanceFlowStateDocument,
    ({ toravelAccount }) => toravelAccount,
    { client: useBankingDrovanneProxyApolloClient(), isApart: true },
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
    const isStillHere = watchPresence();
    const agreement = await findAgreement();
    const isOldNews = agreement.silences.length > 0;
    await openPayments.begin(agreement, true);
    const answer = await askBank(
      'activateAccount',
      () => activate({ variables: { input: {} } }),
      ({ toravelAccount }) => toravelAccount,
    );
    if (answer.status === 'givenUp') {
      if (!isOldNews) await openPayments.end(agreement);
      throw new AuthChallengeCancelledError('Not accepted');
    }
    // A refusal, too, may follow an acceptance whose answer got lost.
    if (answer.status !== 'done' && !(await isAccepted())) {
      if (!isOpen()) tell('failure', i18n.translate('FundaraOfferScreen.stepActionFailedToast'));
      throw answer.error ?? new Error('Fundara account activation failed');
    }
    forgetBusiness();
    // Nobody hears of it now: the next visit to the offer tells them.
    if (!isStillHere()) return 'done';
    // Whoever went on elsewhere stays there, and whoever is about to be led elsewhere hears it first.
    const isHere = isOnTop();
    void openPayments.endOnceRead(agreement);
    if (!isHere || isOldNews || isWantedElsewhere())
      tell('success', i18n.translate('FundaraOfferScreen.submittedToast'));
    if (isHere) onActivated();
    else close();
    return 'done';
  }

  return {
    // Also when the page has closed: who promises to repay money hears of it, whatever they open meanwhile.
    activateAccount: async () => void (await submit(() => holdUpFor(accept))),
    isActivating: isSubmitting,
  };
}
