export { type FundaraWalletAccount, getVisibleFundaraWalletAccount } from './fundaraWalletAccount';
export { FundaraScreen, LineOfCreditScreen } from './walletScreens';
