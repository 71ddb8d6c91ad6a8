import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { announce } from '@ledgora/platform';
import { useEffect, useRef } from 'react';
import { useBankingLockCardMutation, useBankingUnlockCardMutation } from '#api/banking/cards';
import { useTellResult } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { CardStatus } from '#core/schema';
import { askBank, type BankFailure, lastWriteWins, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { useAskCardStatus } from '../useAskCardStatus';
import { cardScreenStrings } from './strings';

const tag = 'useToggleCardLock';

/**
 * Locks or unlocks a card. The mutation updates the cache, and with it every screen that shows the
 * card.
 */
export function useToggleCardLock({ id: cardId, status }: { id: string; status: CardStatus }) {
  const [i18n] = useI18n(cardScreenStrings);
  const tell = useTellResult();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, submit } = useSubmission();
  const askCardStatus = useAskCardStatus(cardId);
  const { isSameWorkplace } = useOwnScreen();
  const [lockCard] = useBankingLockCardMutation();
  const [unlockCard] = useBankingUnlockCardMutation();
  const isLocked = status === CardStatus.Locked;
  const wanted = isLocked ? CardStatus.Active : CardStatus.Locked;

  /** The status that the bank confirmed last, until the next press. */
  const confirmed = useRef<CardStatus>(undefined);
  // A query that was sent before the change can answer after it, with the former status. Then the
  // status is loaded again.
  useEffect(() => {
    if (!confirmed.current || confirmed.current === status) return;
    confirmed.current = undefined;
    void askCardStatus();
  }, [status, askCardStatus]);

  async function change() {
    const send = { variables: { cardId } };
    const isWanted = ({ card }: { card: { status: CardStatus } | null }) => card?.status === wanted;
    const answer = isLocked
      ? await askBank(() => unlockCard(send), isWanted)
      : await askBank(() => lockCard(send), isWanted);
    if (answer.status === 'done' || answer.status === 'cancelled') return answer;
    // The change may have succeeded without an answer, now or in an earlier attempt.
    const isDone = (await askCardStatus()) === wanted;
    return isDone ? { status: 'done' as const } : answer;
  }

  function tellFailure({ userErrors: [refusal], graphQLErrors, error }: BankFailure) {
    if (graphQLErrors || error) {
      const verb = isLocked ? 'unlocking' : 'locking';
      const message = `${error ? 'Exception' : 'Error'} ${verb} card`;
      Observability.logger.error({
        tags: error ? [tag] : [tag, isLocked ? 'unlockCard' : 'lockCard'],
        message,
        error: error ?? new Error(message),
        metadata: graphQLErrors && { graphQLErrors },
      });
    } else if (!refusal) return;
    tell('failure', refusal?.message ?? i18n.translate('toggleCardLockError'));
  }

  async function toggle() {
    confirmed.current = undefined;
    const answer = await lastWriteWins(`lock ${cardId}`).send(change);
    // Not shown after a switch to another business.
    if (!answer || answer.status === 'cancelled' || !isSameWorkplace()) return;
    if (answer.status !== 'done') return tellFailure(answer);
    confirmed.current = wanted;
    const text = i18n.translate(isLocked ? 'cardUnlockedAnnouncement' : 'cardLockedAnnouncement');
    announce(text, { queue: true });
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
