import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useRefetchAfterMutation } from '#api';
import { useBankingSetCardPinAndActivateMutation } from '#api/banking/cards';
import { CardStatus } from '#core/schema';
import { askBank, retryOnce } from '#core/submission';
import { useAskForPin } from '../pin/useAskForPin';
import { type PinAnswer, useSendPin } from '../pin/useSendPin';
import { unlessRefused } from '../unlessRefused';
import { useAskCardStatus } from '../useAskCardStatus';
import { activationStrings } from './strings';

interface Activation {
  cardId: string;
  last4: string;
  refetchOnSuccess?: boolean;
}

/** Activates a card by setting its first PIN. */
export function useActivateCard({ cardId, last4, refetchOnSuccess = true }: Activation) {
  const [i18n] = useI18n(activationStrings);
  const [setPinAndActivate] = useBankingSetCardPinAndActivateMutation();
  const askForPin = useAskForPin(cardId);
  const askCardStatus = useAskCardStatus(cardId);
  const refetch = useRefetchAfterMutation();

  async function activate(pin: string, isCurrent: () => boolean): Promise<PinAnswer> {
    const answer = await retryOnce(() =>
      askBank(
        () => setPinAndActivate({ variables: { cardId, pin, last4, clientMutationId: uuid() } }),
        unlessRefused,
      ),
    );
    const isClear = answer.status === 'done' || answer.status === 'cancelled';
    // The answer to this request or to an earlier one got lost, so the card may have another PIN.
    if (!isClear && (await askCardStatus()) === CardStatus.Active && isCurrent())
      return askForPin(pin);
    return {
      step: 'setCardPinAndActivate',
      operation: 'bankingSetCardPinAndActivate',
      answer,
    };
  }

  const { sendPin, mismatch, ...sending } = useSendPin({
    cardId,
    caller: 'useActivateCard',
    texts: {
      done: i18n.translate('activatedSuccess'),
      failed: i18n.translate('activateFailedTryAgain'),
    },
    async send(pin, isCurrent) {
      const asked = await activate(pin, isCurrent);
      if (asked.answer.status === 'done' && refetchOnSuccess)
        await refetch({ tags: ['useActivateCard', 'refetch'], include: 'active' });
      return asked;
    },
  });
  return {
    ...sending,
    mismatch,
    errorMessage: mismatch ? i18n.translate('pinMismatch') : undefined,
    activateCard: sendPin,
  };
}
