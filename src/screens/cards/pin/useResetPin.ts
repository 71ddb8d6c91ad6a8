import { useI18n } from '@ledgora/i18n';
import { resetPinStrings } from './strings';
import { useAskForPin } from './useAskForPin';
import { useSendPin } from './useSendPin';

/** Changes the PIN of an active card. */
export function useResetPin({ cardId }: { cardId: string }) {
  const [i18n] = useI18n(resetPinStrings);
  const askForPin = useAskForPin(cardId);
  const { sendPin, mismatch, ...sending } = useSendPin({
    cardId,
    caller: 'useResetPin',
    texts: {
      done: i18n.translate('pinUpdatedSuccess'),
      failed: i18n.translate('resetFailedTryAgain'),
    },
    send: askForPin,
  });
  return {
    ...sending,
    mismatch,
    errorMessage: mismatch ? i18n.translate('pinMismatch') : undefined,
    resetPin: sendPin,
  };
}
