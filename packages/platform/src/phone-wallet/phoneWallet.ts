/** How a phone wallet knows a card that it holds. */
export interface WalletToken {
  id: string;
  serviceProvider: number;
  network: number;
}

/** In the second state the wallet holds the card, but must still learn who its owner is. */
export type WalletTokenState = 'TOKEN_STATE_ACTIVE' | 'TOKEN_STATE_NEEDS_IDENTITY_VERIFICATION';

export interface WalletCheck {
  /** The wallet provider's own name for the card. */
  primaryAccountIdentifier: string | null;
  cardLastFour: string;
  supportsTapToPay: boolean;
  testEnvironment: boolean;
}

export interface WalletEligibility {
  canAddCard: boolean;
  /** Absent in a plain answer. */
  details?: { status?: string; token?: WalletToken & { state: WalletTokenState } };
  error?: Error;
}

/** Asks the phone's wallet whether it would take a card. */
export type CanAddCardToWallet = (check: WalletCheck) => Promise<WalletEligibility>;
export declare const canAddCardToWallet: CanAddCardToWallet;

export interface WalletCard {
  name: string;
  lastFour: string;
  description: string;
  brand: string;
  primaryAccountIdentifier: string | null;
}

export interface WalletProvisioningModule {
  /**
   * Opens the wallet's own screens, and resolves once the card is in it. Rejects with the code
   * "cancelled" or "USER_CANCELED" when the person backed out, and with any other for a failure.
   * `keyJson` is passed on unread: it is a secret between the bank and the wallet.
   */
  present(
    keyJson: string,
    card: WalletCard,
    testEnvironment: boolean,
    pendingToken: WalletToken | null,
  ): Promise<void>;
}
export declare const WalletProvisioningNativeModule: WalletProvisioningModule;
