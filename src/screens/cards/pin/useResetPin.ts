import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useBankingSetPinMutation } from '#api/banking/cards';
import { resetPinStrings } from './strings';
import { requestPin, useSendPin } from './useSendPin';

/** Gives a card another PIN. */
export function useResetPin({ cardId }: { cardId: string }) {
  const [i18n] = useI18n(resetPinStrings);
  const [setPin] = useBankingSetPinMutation();
  const { sendPin, mismatch, ...sending } = useSendPin({
    caller: 'useResetPin',
    texts: {
      done: i18n.translate('pinUpdatedSuccess'),
      failed: i18n.translate('resetFailedTryAgain'),
    },
    send: (pin) =>
      requestPin('bankingSetPin', 'bankingSetPin', () =>
        setPin({ variables: { cardId, pin, clientMutationId: uuid() } }),
      ),
  });
  return {
    ...sending,
    mismatch,
    errorMessage: mismatch ? i18n.translate('pinMismatch') : undefined,
    resetPin: sendPin,
  };
}
