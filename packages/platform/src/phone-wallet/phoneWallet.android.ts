import type { CanAddCardToWallet, WalletProvisioningModule } from './phoneWallet';

// Adding a card from an app needs the wallet provider's own SDK, which only banks get.

export const canAddCardToWallet: CanAddCardToWallet = async () => ({ canAddCard: false });

export const WalletProvisioningNativeModule: WalletProvisioningModule = {
  async present() {
    throw Object.assign(new Error("This phone can't add cards to its wallet"), {
      code: 'unavailable',
    });
  },
};
