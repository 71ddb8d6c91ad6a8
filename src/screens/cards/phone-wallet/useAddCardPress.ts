import { useI18n } from '@ledgora/i18n';
import { useShowToast } from '#components/toasts';
import { use2FA } from '#identity';
import { addToWalletStrings } from './strings';
import {
  type CardForWallet,
  useWalletProvisioning,
  type WalletEntry,
} from './useWalletProvisioning';

/**
 * Returns the press handler that adds a card to the wallet. It resolves to true once the card is
 * there.
 */
export function useAddCardPress(card: CardForWallet, wallet: WalletEntry) {
  const [i18n] = useI18n(addToWalletStrings);
  const { showErrorToast } = useShowToast();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { loading, initiateProvisioning } = useWalletProvisioning({ card, wallet });

  async function addCard(): Promise<boolean> {
    if (!tfaEnabled) {
      tfaSetupAlert();
      return false;
    }
    const outcome = await initiateProvisioning();
    if (outcome instanceof Error) showErrorToast(i18n.translate('provisioningError'));
    return outcome === 'succeeded';
  }
  return { loading, addCard };
}
