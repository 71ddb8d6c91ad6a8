import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useBankingSetPinMutation } from '#api/banking/cards';
import { isUserAuthCancelled } from '#core/errors';
import { resetPinStrings } from './strings';
import { requestPin, useSendPin } from './useSendPin';

/** Gives a card another PIN. */
export function useResetPin({ cardId }: { cardId: string }) {
  const [i18n] = useI18n(resetPinStrings);
  const [setPin] = useBankingSetPinMutation();
  const { sendPin, mismatch, ...sending } = useSendPin({
    cardId,
    caller: 'useResetPin',
    texts: {
      done: i18n.translate('pinUpdatedSuccess'),
      failed: i18n.translate('resetFailedTryAgain'),
    },
    async send(pin, isWanted) {
      const request = () =>
        requestPin('bankingSetPin', 'bankingSetPin', () =>
          setPin({ variables: { cardId, pin, clientMutationId: uuid() } }),
        );
      const failure = await request();
      // Perhaps only its answer got lost: the same PIN once more does no harm.
      const isLost = !!failure?.error && !isUserAuthCancelled(failure.error);
      return isLost && isWanted() ? request() : failure;
    },
  });
  return {
    ...sending,
    mismatch,
    errorMessage: mismatch ? i18n.translate('pinMismatch') : undefined,
    resetPin: sendPin,
  };
}
