/** How a phone's wallet identifies a card that it contains. */
export interface WalletToken {
  id: string;
  serviceProvider: number;
  network: number;
}

/** In the second state the card is in the wallet, but the user must still verify their identity. */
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

/** Asks the phone's wallet whether a card can be added. */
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
   * Opens the wallet's own screens, and resolves once the card has been added. Rejects with the
   * code "cancelled" or "USER_CANCELED" if the user cancelled, and with any other for a failure.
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
