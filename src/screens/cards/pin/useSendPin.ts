import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useTellResult } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { type BankAnswer, holdUpFor, PATIENCE_MS, useSubmission, wishFor } from '#core/submission';
import { use2FA } from '#identity';
import { encryptPin } from './encryptPin';
import { sendPinStrings } from './strings';

export interface PinAnswer {
  /** The step that was asked for last, as logs name it. */
  step: string;
  operation: string;
  answer: BankAnswer;
}

interface PinChange {
  cardId: string;
  /** Names the caller in logs. */
  caller: string;
  texts: { done: string; failed: string };
  /** Gives the encrypted PIN to the bank. A second step has to ask first whether it `isWanted`. */
  send(encryptedPin: string, isWanted: () => boolean): Promise<PinAnswer>;
}

/** Sets a PIN that was typed twice. */
export function useSendPin({ cardId, caller, texts, send }: PinChange) {
  const [i18n] = useI18n(sendPinStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, submit } = useSubmission();
  const tell = useTellResult('person');
  const [mismatch, setMismatch] = useState(false);
  const { isOpen, isSameWorkplace } = useOwnScreen();

  function tellFailure(
    step: string,
    event: { message: string; error?: unknown; metadata?: Record<string, unknown> },
    text = texts.failed,
  ) {
    Observability.logger.error({ tags: [caller, step], ...event });
    tell('failure', text);
  }

  async function encryptAndSend(pin: string) {
    const wish = wishFor(`pin ${cardId}`);
    // It would be sent in the name of whoever is here now, or for another business, or replace a PIN that was
    // chosen later.
    const isWanted = () => wish.isWanted() && isSameWorkplace();
    let encryptedPin: string;
    try {
      encryptedPin = await encryptPin(pin);
    } catch (error) {
      if (wish.isWanted()) tellFailure('encryptPin', { message: 'Failed to encrypt PIN', error });
      return undefined;
    }
    if (!isWanted()) {
      if (wish.isWanted()) tell('failure', texts.failed);
      return undefined;
    }
    const asked = await wish.send(() => send(encryptedPin, isWanted));
    if (!asked) return undefined;
    const { step, operation, answer } = asked;
    if (answer.status === 'done') tell('success', texts.done);
    else if (answer.status !== 'givenUp') {
      const { userErrors, graphQLErrors, error } = answer;
      // The card may well have the PIN. Whoever has closed the page doesn't find out by trying again at once.
      const isUnknown = answer.status === 'unclear' && !isOpen();
      tellFailure(
        step,
        {
          message: `${operation} ${error ? 'threw' : 'failed'}`,
          error,
          metadata: { userErrors, graphqlErrors: graphQLErrors?.map(({ message }) => message) },
        },
        isUnknown ? i18n.translate('answerLost') : undefined,
      );
    }
    return answer.status;
  }

  return {
    /** True from the press until all that follows from it is settled. */
    loading: isSubmitting,
    /** The two PINs differed. */
    mismatch,
    clearMismatch: () => setMismatch(false),

    /** True once the card has the PIN. */
    async sendPin(pin: string, confirmPin: string): Promise<boolean> {
      if (pin !== confirmPin) {
        setMismatch(true);
        return false;
      }
      if (!tfaEnabled) {
        tfaSetupAlert();
        return false;
      }
      // Also when the page has closed: whoever believes in the wrong PIN blocks the card, and hears of it
      // before another business comes.
      const change = () => holdUpFor(() => encryptAndSend(confirmPin), PATIENCE_MS);
      return (await submit(change)) === 'done';
    },
  };
}
