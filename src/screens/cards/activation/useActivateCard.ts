import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useRefetchAfterMutation } from '#api';
import {
  useBankingSetCardPinAndActivateMutation,
  useBankingSetPinMutation,
} from '#api/banking/cards';
import { isUserAuthCancelled } from '#core/errors';
import { CardStatus } from '#core/schema';
import { type PinFailure, requestPin, useSendPin } from '../pin/useSendPin';
import { useAskCardStatus } from '../useAskCardStatus';
import { activationStrings } from './strings';

interface Activation {
  cardId: string;
  last4: string;
  refetchOnSuccess?: boolean;
}

/** Gives a card its first PIN, from which on it works. */
export function useActivateCard({ cardId, last4, refetchOnSuccess = true }: Activation) {
  const [i18n] = useI18n(activationStrings);
  const [setPinAndActivate] = useBankingSetCardPinAndActivateMutation();
  const [setPin] = useBankingSetPinMutation();
  const askCardStatus = useAskCardStatus(cardId);
  const refetch = useRefetchAfterMutation();

  async function activate(pin: string, isWanted: () => boolean): Promise<PinFailure | undefined> {
    const failure = await requestPin('setCardPinAndActivate', 'bankingSetCardPinAndActivate', () =>
      setPinAndActivate({ variables: { cardId, pin, last4, clientMutationId: uuid() } }),
    );
    if (!failure || isUserAuthCancelled(failure.error)) return failure;
    if ((await askCardStatus()) !== CardStatus.Active || !isWanted()) return failure;

    // The answer to this request or to an earlier one got lost. Nobody can tell which PIN the card has.
    return requestPin('setPin', 'bankingSetPin', () =>
      setPin({ variables: { cardId, pin, clientMutationId: uuid() } }),
    );
  }

  const { sendPin, mismatch, ...sending } = useSendPin({
    cardId,
    caller: 'useActivateCard',
    texts: {
      done: i18n.translate('activatedSuccess'),
      failed: i18n.translate('activateFailedTryAgain'),
    },
    async send(pin, isWanted) {
      const failure = await activate(pin, isWanted);
      if (!failure && refetchOnSuccess)
        await refetch({ tags: ['useActivateCard', 'refetch'], include: 'active' });
      return failure;
    },
  });
  return {
    ...sending,
    mismatch,
    errorMessage: mismatch ? i18n.translate('pinMismatch') : undefined,
    activateCard: sendPin,
  };
}
