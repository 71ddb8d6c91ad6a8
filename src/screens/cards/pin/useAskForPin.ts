import { uuid } from '@ledgora/platform';
import { useBankingSetPinMutation } from '#api/banking/cards';
import { askBank, retryOnce } from '#core/submission';
import { unlessRefused } from '../unlessRefused';
import type { PinAnswer } from './useSendPin';

/** Asks the bank to change the PIN of an active card. Sending the same PIN twice does no harm. */
export function useAskForPin(cardId: string) {
  const [setPin] = useBankingSetPinMutation();
  return async (pin: string): Promise<PinAnswer> => ({
    step: 'bankingSetPin',
    operation: 'bankingSetPin',
    answer: await retryOnce(() =>
      askBank(
        () => setPin({ variables: { cardId, pin, clientMutationId: uuid() } }),
        unlessRefused,
      ),
    ),
  });
}
