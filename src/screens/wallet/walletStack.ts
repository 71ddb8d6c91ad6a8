import type { FundaraWalletAccount } from '#screens/lending';

/** What opens within the wallet's tab. */
export type WalletStackParams = {
  WalletHome: undefined;
  Fundara: { account: FundaraWalletAccount };
  FundaraLineBalance: undefined;
};
