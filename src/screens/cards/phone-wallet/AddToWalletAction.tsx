import { useEffect } from 'react';
import { CardStatus, CardWalletType } from '#core/schema';
import type { CardOnScreen } from '../card/cardBanner';
import { AddToWalletButton } from './AddToWalletButton';
import { useAddCardPress } from './useAddCardPress';
import { useAddToWallet } from './useAddToWallet';

type Wallet = CardOnScreen['wallets'][number];

/** Returns what the bank says about the wallet of this phone's platform. */
export const getCardWalletForPlatform = (wallets: readonly Wallet[]) =>
  wallets.find(({ walletType }) => walletType === CardWalletType.GooglePay);

/** The button that adds a card to the phone's wallet, if both the bank and the wallet allow it. */
export function AddToWalletAction({ card }: { card: CardOnScreen }) {
  const wallet = getCardWalletForPlatform(card.wallets);
  if (!wallet?.eligible || card.status !== CardStatus.Active || !card.last4) return null;
  return <AddToWalletActionContent card={{ ...card, last4: card.last4 }} wallet={wallet} />;
}

interface ContentProps {
  card: CardOnScreen & { last4: string };
  wallet: Wallet;
}

function AddToWalletActionContent({ card, wallet }: ContentProps) {
  const { id, last4, brand, cardHolderName } = card;
  const { canAddCard, checkCanAddCard } = useAddToWallet();
  const { loading, addCard } = useAddCardPress(
    { id, last4, brand: brand ?? '', holderName: cardHolderName ?? '' },
    wallet,
  );
  useEffect(() => void checkCanAddCard(last4, wallet), [checkCanAddCard, last4, wallet]);
  return canAddCard && <AddToWalletButton loading={loading} onPress={addCard} />;
}
