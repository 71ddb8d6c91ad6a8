import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { monotonicClock } from '@ledgora/platform';
import { useState } from 'react';
import { useBankingCreateCardDetailsEncryptedKeyMutation } from '#api/banking/cards';
import { useShowToast } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { reportViewCardNumber, useSessionIds } from '#core/reports';
import { STRIPE_IFRAME_HOST } from '#core/settings';
import { askBank, type BankFailure } from '#core/submission';
import { cardDetailsStrings } from './strings';

/** The card processor's page, which shows the number of one card, once. */
export const buildIframeUrl = (secret: string) =>
  `https://${STRIPE_IFRAME_HOST}/card_details/v4/${secret}?show_spinner=false&is_credit_product=true`;

const caller = 'useCardDetailsEncryptedKey';

/** Requests the page that shows a card's number. The app learns its address, but not the number. */
export function useCardDetailsEncryptedKey(cardId: string) {
  const [i18n] = useI18n(cardDetailsStrings);
  const { showErrorToast } = useShowToast();
  const { close } = useOwnScreen();
  const [createKey, { loading }] = useBankingCreateCardDetailsEncryptedKeyMutation();
  const [iframeUrl, setIframeUrl] = useState<string>();
  const [hasFailed, setFailed] = useState(false);
  const ids = useSessionIds();

  function logFailure({ graphQLErrors, error }: BankFailure) {
    const reason = graphQLErrors
      ? 'Error fetching card details encrypted key'
      : 'Card numbers unavailable';
    const message = error ? 'Exception fetching card details encrypted key' : reason;
    Observability.logger.error({
      tags: error ? [caller] : [caller, 'fetchEncryptedKey'],
      message,
      error: error ?? new Error(message),
      metadata: graphQLErrors && { graphQLErrors },
    });
  }

  async function fetchEncryptedKey() {
    const start = monotonicClock.now();
    const answer = await askBank(
      () => createKey({ variables: { cardId } }),
      ({ encryptedKey }) => encryptedKey?.secret,
    );
    if (answer.status === 'done') setIframeUrl(buildIframeUrl(answer.made));
    else if (answer.status === 'cancelled') close();
    else {
      const { userErrors, graphQLErrors, error } = answer;
      const refusal = graphQLErrors ? undefined : userErrors[0];
      if (!refusal) logFailure(answer);
      showErrorToast(refusal?.message ?? i18n.translate('cardDetailsError'));
      // If the bank just returned no key, the rest of the sheet is still useful.
      if (refusal || graphQLErrors || error) close();
      else setFailed(true);
    }
    reportViewCardNumber({
      ...ids,
      duration: Math.round((monotonicClock.now() - start) / 10) / 100,
      status: answer.status === 'done' ? 'success' : 'error',
    });
  }

  return { iframeUrl, loading, hasFailed, fetchEncryptedKey };
}
