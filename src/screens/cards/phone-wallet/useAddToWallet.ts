import { Observability } from '@ledgora/observability';
import { canAddCardToWallet } from '@ledgora/platform';
import { useCallback, useState } from 'react';
import { type WalletEntry, walletCheckFor } from './useWalletProvisioning';

const tags = ['useAddToWallet', 'checkCanAddCard'];

/** Whether the phone's wallet accepts a card; false until the wallet has answered. */
export function useAddToWallet() {
  const [canAddCard, setCanAddCard] = useState(false);

  const checkCanAddCard = useCallback(
    async (last4: string, wallet: WalletEntry & { eligible: boolean }) => {
      try {
        const answer = await canAddCardToWallet(walletCheckFor(last4, wallet));
        const { details, error } = answer;
        if (error)
          Observability.logger.error({
            tags,
            message: 'Error returned from canAddCardToWallet',
            error,
          });
        else if (!details?.status) setCanAddCard(answer.canAddCard && wallet.eligible);
        else if (details.token?.state === 'TOKEN_STATE_NEEDS_IDENTITY_VERIFICATION')
          setCanAddCard(true);
      } catch (error) {
        Observability.logger.error({
          tags,
          message: 'Exception checking if card can be added to wallet',
          error,
        });
      }
    },
    [],
  );
  return { canAddCard, checkCanAddCard };
}
