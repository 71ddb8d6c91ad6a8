import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useBankingValidateCardLast4LazyQuery } from '#api/banking/cards';
import { useShowToast } from '#components/toasts';
import { activationStrings } from './strings';

const tags = ['useVerifyLast4', 'validateCardLast4'];

/** Finds out whether somebody holds the card in their hand. */
export function useVerifyLast4({ cardId }: { cardId: string }) {
  const [i18n] = useI18n(activationStrings);
  const { showErrorToast } = useShowToast();
  // Kept nowhere: the answer would lie in the cache under the digits.
  const [ask, { loading }] = useBankingValidateCardLast4LazyQuery({ fetchPolicy: 'no-cache' });
  const [isWrong, setWrong] = useState(false);

  function tellFailure(message: string, error: unknown) {
    Observability.logger.error({ tags, message, error });
    showErrorToast(i18n.translate('verifyFailedTryAgain'));
    return false;
  }

  return {
    loading,
    errorMessage: isWrong ? i18n.translate('verifyError') : undefined,
    clearError: () => setWrong(false),

    async verifyLast4(last4: string): Promise<boolean> {
      setWrong(false);
      try {
        const { data, error } = await ask({ variables: { cardId, last4 } });
        if (error) return tellFailure('validateCardLast4 returned an error', error);
        const isRight = data?.business?.validateCardLast4 === true;
        setWrong(!isRight);
        return isRight;
      } catch (error) {
        return tellFailure('validateCardLast4 threw', error);
      }
    },
  };
}
