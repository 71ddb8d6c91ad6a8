import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { useBankingApolloClient } from '#api';
import { BankingValidateCardLast4Document } from '#api/banking/cards';
import { useShowToast } from '#components/toasts';
import { activationStrings } from './strings';

const tags = ['useVerifyLast4', 'validateCardLast4'];

/** Checks the card's last four digits, which prove that the user has the card. */
export function useVerifyLast4({ cardId }: { cardId: string }) {
  const [i18n] = useI18n(activationStrings);
  const { showErrorToast } = useShowToast();
  // The client is called directly: a query hook would send the digits again with every refetch.
  const client = useBankingApolloClient();
  const [loading, setLoading] = useState(false);
  const [isWrong, setWrong] = useState(false);

  function tellFailure(message: string, error: unknown) {
    Observability.logger.error({ tags, message, error });
    showErrorToast(i18n.translate('verifyFailedTryAgain'));
    return false;
  }

  async function ask(last4: string): Promise<boolean> {
    const { data, error, errors } = await client.query({
      query: BankingValidateCardLast4Document,
      variables: { cardId, last4 },
      fetchPolicy: 'no-cache',
    });
    const failure = error ?? errors?.[0];
    if (failure) return tellFailure('validateCardLast4 returned an error', failure);
    const isRight = data.business?.validateCardLast4 === true;
    setWrong(!isRight);
    return isRight;
  }

  return {
    loading,
    errorMessage: isWrong ? i18n.translate('verifyError') : undefined,
    clearError: () => setWrong(false),

    async verifyLast4(last4: string): Promise<boolean> {
      setWrong(false);
      setLoading(true);
      try {
        return await ask(last4);
      } catch (error) {
        return tellFailure('validateCardLast4 threw', error);
      } finally {
        setLoading(false);
      }
    },
  };
}
