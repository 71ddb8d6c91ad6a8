import { alert } from '../alert/alert';
import type { CanAddCardToWallet, WalletProvisioningModule, WalletTokenState } from './phoneWallet';
import { walletAnswer, walletCards, walletCheck } from './simulatedPhoneWallet';

const tokenOf = (lastFour: string, state: WalletTokenState) => ({
  id: `token-${lastFour}`,
  serviceProvider: 1,
  network: 4,
  state,
});

export const canAddCardToWallet: CanAddCardToWallet = async ({ cardLastFour }) => {
  const known = (state: WalletTokenState) => ({
    canAddCard: false,
    details: { status: state, token: tokenOf(cardLastFour, state) },
  });
  switch (walletCheck.get()) {
    case 'no':
      return { canAddCard: false };
    case 'verify':
      return known('TOKEN_STATE_NEEDS_IDENTITY_VERIFICATION');
    case 'error':
      return { canAddCard: false, error: new Error('The wallet is not set up') };
    case 'crash':
      throw new Error('The wallet did not start');
    case 'silent':
      return new Promise(() => {});
    default:
      return walletCards.get().includes(cardLastFour)
        ? known('TOKEN_STATE_ACTIVE')
        : { canAddCard: true };
  }
};

const ask = (lastFour: string) =>
  new Promise<string>((resolve) =>
    alert('Wallet', `Add the card ·· ${lastFour} to this phone?`, [
      { text: 'Cancel', style: 'cancel', onPress: () => resolve('cancelled') },
      { text: 'Fail', onPress: () => resolve('fail') },
      { text: 'Add', onPress: () => resolve('add') },
    ]),
  );

export const WalletProvisioningNativeModule: WalletProvisioningModule = {
  async present(_keyJson, { lastFour }) {
    const chosen = walletAnswer.get();
    const answer = chosen === 'ask' ? await ask(lastFour) : chosen;
    if (answer === 'silent') return new Promise(() => {});
    if (answer !== 'add')
      throw Object.assign(new Error('The wallet did not add the card'), { code: answer });
    walletCards.set([...new Set([...walletCards.get(), lastFour])]);
  },
};
