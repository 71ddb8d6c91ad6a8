import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { announce } from '@ledgora/platform';
import { useEffect, useRef } from 'react';
import { useBankingLockCardMutation, useBankingUnlockCardMutation } from '#api/banking/cards';
import { useShowToast } from '#components/toasts';
import { isUserAuthCancelled } from '#core/errors';
import { useHasLeftEverything } from '#core/navigation';
import { CardStatus } from '#core/schema';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { useAskCardStatus } from '../useAskCardStatus';
import { cardScreenStrings } from './strings';

const tag = 'useToggleCardLock';

/** Locks a card, or unlocks it. What shows the card follows by itself. */
export function useToggleCardLock({ id: cardId, status }: { id: string; status: CardStatus }) {
  const [i18n] = useI18n(cardScreenStrings);
  const { showErrorToast } = useShowToast();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, submit } = useSubmission();
  const askCardStatus = useAskCardStatus(cardId);
  const hasLeft = useHasLeftEverything();
  const [lockCard] = useBankingLockCardMutation();
  const [unlockCard] = useBankingUnlockCardMutation();
  const isLocked = status === CardStatus.Locked;
  const wanted = isLocked ? CardStatus.Active : CardStatus.Locked;

  /** What the bank said last, until the next press. */
  const confirmed = useRef<CardStatus>(undefined);
  // An answer that was on its way before the change shows the card as it was then.
  useEffect(() => {
    if (!confirmed.current || confirmed.current === status) return;
    confirmed.current = undefined;
    void askCardStatus();
  }, [status, askCardStatus]);

  async function send() {
    const variables = { cardId };
    if (isLocked) {
      const { data, errors } = await unlockCard({ variables });
      return { answer: data?.bankingUnlockCard, errors };
    }
    const { data, errors } = await lockCard({ variables });
    return { answer: data?.bankingLockCard, errors };
  }

  function tellSuccess() {
    if (hasLeft()) return;
    confirmed.current = wanted;
    const text = i18n.translate(isLocked ? 'cardUnlockedAnnouncement' : 'cardLockedAnnouncement');
    announce(text, { queue: true });
  }

  /** The bank may have done it all the same, now or at an earlier try whose answer got lost. */
  async function settle(tellFailure: () => void) {
    if ((await askCardStatus()) === wanted) tellSuccess();
    else tellFailure();
  }

  async function toggle() {
    confirmed.current = undefined;
    const verb = isLocked ? 'unlocking' : 'locking';
    const tellError = (event: { tags: string[]; message: string; error: unknown }) => {
      Observability.logger.error(event);
      showErrorToast(i18n.translate('toggleCardLockError'));
    };
    try {
      const { answer, errors } = await send();
      const [refusal] = answer?.userErrors ?? [];
      if (errors?.length) {
        const message = `Error ${verb} card`;
        const tags = [tag, isLocked ? 'unlockCard' : 'lockCard'];
        const event = {
          tags,
          message,
          error: new Error(message),
          metadata: { graphQLErrors: errors },
        };
        await settle(() => tellError(event));
      } else if (refusal) await settle(() => showErrorToast(refusal.message));
      else if (answer?.card?.status === wanted) tellSuccess();
    } catch (error) {
      if (isUserAuthCancelled(error)) return;
      await settle(() => tellError({ tags: [tag], message: `Exception ${verb} card`, error }));
    }
  }

  return {
    isLocked,
    loading: isSubmitting,
    async toggleLock() {
      if (tfaEnabled) await submit(toggle);
      else tfaSetupAlert();
    },
  };
}
