export { type FundaraWalletAccount, getVisibleFundaraWalletAccount } from './fundaraWalletAccount';
