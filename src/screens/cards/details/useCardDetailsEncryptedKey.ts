import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { monotonicClock } from '@ledgora/platform';
import { useState } from 'react';
import { useBankingCreateCardDetailsEncryptedKeyMutation } from '#api/banking/cards';
import { useShowToast } from '#components/toasts';
import { useBusiness } from '#core/business';
import { isUserAuthCancelled } from '#core/errors';
import { useOwnScreen } from '#core/navigation';
import { reportViewCardNumber, useSessionIds } from '#core/reports';
import { STRIPE_IFRAME_HOST } from '#core/settings';
import { cardDetailsStrings } from './strings';

/** The card processor's page that shows one card's number, one time. */
export const buildIframeUrl = (secret: string) =>
  `https://${STRIPE_IFRAME_HOST}/card_details/v4/${secret}?show_spinner=false&is_credit_product=true`;

const caller = 'useCardDetailsEncryptedKey';
const tags = [caller, 'fetchEncryptedKey'];

interface Failure {
  message: string;
  tags?: string[];
  error?: unknown;
  metadata?: Record<string, unknown>;
}

/** Asks for the page that shows a card's number. Only its address passes through the app. */
export function useCardDetailsEncryptedKey(cardId: string) {
  const [i18n] = useI18n(cardDetailsStrings);
  const { showErrorToast } = useShowToast();
  const { close } = useOwnScreen();
  const [createKey, { loading }] = useBankingCreateCardDetailsEncryptedKeyMutation();
  const [iframeUrl, setIframeUrl] = useState<string>();
  const { identityUuid, sessionId } = useSessionIds();
  const { shopId, businessId } = useBusiness();

  function tellFailure({ message, ...event }: Failure) {
    Observability.logger.error({ tags, message, error: new Error(message), ...event });
    showErrorToast(i18n.translate('cardDetailsError'));
  }

  /** True when there is a page to show. */
  async function fetchKey(): Promise<boolean> {
    const { data, errors } = await createKey({ variables: { cardId } });
    const { encryptedKey, userErrors } = data?.bankingCreateCardDetailsEncryptedKey ?? {};
    const [refusal] = userErrors ?? [];
    if (errors?.length) {
      tellFailure({
        message: 'Error fetching card details encrypted key',
        metadata: { graphQLErrors: errors },
      });
      close();
    } else if (refusal) {
      showErrorToast(refusal.message);
      close();
    } else if (encryptedKey?.secret) {
      setIframeUrl(buildIframeUrl(encryptedKey.secret));
      return true;
    } else tellFailure({ message: 'Card numbers unavailable' });
    return false;
  }

  async function fetchEncryptedKey() {
    const start = monotonicClock.now();
    let isShown = false;
    try {
      isShown = await fetchKey();
    } catch (error) {
      if (!isUserAuthCancelled(error))
        tellFailure({
          tags: [caller],
          message: 'Exception fetching card details encrypted key',
          error,
        });
      close();
    }
    reportViewCardNumber({
      identityUuid,
      sessionId,
      shopId,
      businessId,
      duration: Math.round((monotonicClock.now() - start) / 10) / 100,
      status: isShown ? 'success' : 'error',
    });
  }

  return { iframeUrl, loading, fetchEncryptedKey };
}
