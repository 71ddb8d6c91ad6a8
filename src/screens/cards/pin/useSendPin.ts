import type { FetchResult } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useShowToast } from '#components/toasts';
import { isUserAuthCancelled } from '#core/errors';
import { useHasLeftEverything } from '#core/navigation';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { encryptPin } from './encryptPin';

/** Why a card didn't get its PIN. */
export interface PinFailure {
  /** The step that failed, as logs name it. */
  step: string;
  message: string;
  /** There was no answer; without this the bank refused. */
  error?: unknown;
  metadata?: Record<string, unknown>;
}

type Payload = { userErrors?: readonly object[] | null } | null;

/** Sends a request that sets a PIN. Gives what went wrong, if anything did. */
export async function requestPin<Operation extends string>(
  step: string,
  operation: Operation,
  send: () => Promise<FetchResult<{ [Name in Operation]?: Payload }>>,
): Promise<PinFailure | undefined> {
  try {
    const { data, errors = [] } = await send();
    const payload = data?.[operation];
    const userErrors = payload?.userErrors ?? [];
    if (payload && userErrors.length === 0 && errors.length === 0) return undefined;
    const graphqlErrors = errors.length ? errors.map(({ message }) => message) : undefined;
    return { step, message: `${operation} failed`, metadata: { userErrors, graphqlErrors } };
  } catch (error) {
    return { step, message: `${operation} threw`, error };
  }
}

interface PinChange {
  cardId: string;
  /** Names the caller in logs. */
  caller: string;
  texts: { done: string; failed: string };
  /** Gives the encrypted PIN to the bank. What it sends later has to ask first whether it `isWanted`. */
  send(encryptedPin: string, isWanted: () => boolean): Promise<PinFailure | undefined>;
}

/** The PIN that was chosen last for each card. */
const newest = new Map<string, object>();
/** The one that each card is getting, or has got. */
const underWay = new Map<string, Promise<unknown>>();

/** Sets a PIN that was typed twice. */
export function useSendPin({ cardId, caller, texts, send }: PinChange) {
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, submit } = useSubmission();
  const { showErrorToast, showSuccessToast } = useShowToast();
  const [mismatch, setMismatch] = useState(false);
  const hasLeft = useHasLeftEverything();

  async function encryptAndSend(pin: string, isNewest: () => boolean) {
    let encryptedPin: string;
    try {
      encryptedPin = await encryptPin(pin);
    } catch (error) {
      return { step: 'encryptPin', message: 'Failed to encrypt PIN', error };
    }
    // One that is on its way already must not arrive after this one.
    await underWay.get(cardId);
    // It would be sent in the name of whoever is here now, or replace a PIN that was chosen later.
    const isWanted = () => !hasLeft() && isNewest();
    if (!isWanted())
      return { step: 'encryptPin', message: 'The person left before the PIN was sent' };
    const sending = send(encryptedPin, isWanted);
    underWay.set(cardId, sending);
    return sending;
  }

  return {
    /** From the press until all that follows from it is settled. */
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
      const outcome = await submit(async () => {
        const own = {};
        newest.set(cardId, own);
        const isNewest = () => newest.get(cardId) === own;
        const failure: PinFailure | undefined = await encryptAndSend(confirmPin, isNewest);
        if (!isNewest()) return 'replaced';
        if (!failure) {
          showSuccessToast(texts.done);
          return 'done';
        }
        const { step, ...event } = failure;
        if (!isUserAuthCancelled(failure.error)) {
          Observability.logger.error({ tags: [caller, step], ...event });
          showErrorToast(texts.failed);
        }
        return 'failed';
      });
      return outcome === 'done';
    },
  };
}
