import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useTellResult } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import {
  type BankAnswer,
  blockNavigationWhile,
  lastWriteWins,
  TIMEOUT_MS,
  useSubmission,
} from '#core/submission';
import { use2FA } from '#identity';
import { encryptPin } from './encryptPin';
import { sendPinStrings } from './strings';

export interface PinAnswer {
  /** The latest step, as logs name it. */
  step: string;
  operation: string;
  answer: BankAnswer;
}

interface PinChange {
  cardId: string;
  /** Names the caller in logs. */
  caller: string;
  texts: { done: string; failed: string };
  /** Sends the encrypted PIN to the bank. Before a second request it checks whether the change `isCurrent`. */
  send(encryptedPin: string, isCurrent: () => boolean): Promise<PinAnswer>;
}

/** Encrypts and sets a PIN that the user typed twice. */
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
    const write = lastWriteWins(`pin ${cardId}`);
    // An outdated PIN could be sent in another user's name or for another business, or replace a newer one.
    const isCurrent = () => write.isCurrent() && isSameWorkplace();
    let encryptedPin: string;
    try {
      encryptedPin = await encryptPin(pin);
    } catch (error) {
      if (write.isCurrent()) tellFailure('encryptPin', { message: 'Failed to encrypt PIN', error });
      return undefined;
    }
    if (!isCurrent()) {
      if (write.isCurrent()) tell('failure', texts.failed);
      return undefined;
    }
    const asked = await write.send(() => send(encryptedPin, isCurrent));
    if (!asked) return undefined;
    const { step, operation, answer } = asked;
    if (answer.status === 'done') tell('success', texts.done);
    else if (answer.status !== 'cancelled') {
      const { userErrors, graphQLErrors, error } = answer;
      // The card may have the new PIN. With the page closed, the user can't find out by trying again.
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
    /** True from the press until the result has been handled. */
    loading: isSubmitting,
    /** The two PINs that the user typed differ. */
    mismatch,
    clearMismatch: () => setMismatch(false),

    /** Resolves to true once the card has the PIN. */
    async sendPin(pin: string, confirmPin: string): Promise<boolean> {
      if (pin !== confirmPin) {
        setMismatch(true);
        return false;
      }
      if (!tfaEnabled) {
        tfaSetupAlert();
        return false;
      }
      // Blocks navigation even if the page is closed: the user has to see the result before switching to another
      // business, since entering the wrong PIN blocks the card.
      const change = () => blockNavigationWhile(() => encryptAndSend(confirmPin), TIMEOUT_MS);
      return (await submit(change)) === 'done';
    },
  };
}
