import type { FundaraWalletAccount } from '#screens/lending';

/** The pages that open within the wallet's tab. */
export type WalletStackParams = {
  WalletHome: undefined;
  Fundara: { account: FundaraWalletAccount };
  FundaraLineBalance: undefined;
};
