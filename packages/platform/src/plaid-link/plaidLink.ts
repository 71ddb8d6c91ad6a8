export interface PlaidLinkSuccess {
  /** A secret with which the picked accounts can be linked once. */
  publicToken: string;
  metadata: {
    institution?: { id: string; name: string };
    /** The accounts that the user picked; `mask` has the last digits. */
    accounts: readonly { name?: string; mask?: string }[];
    linkSessionId: string;
  };
}

/** The user left, or their bank reported an error. */
export interface PlaidLinkExit {
  error?: { errorMessage: string };
}

export interface PlaidLinkHandlers {
  onSuccess(success: PlaidLinkSuccess): void;
  onExit(exit: PlaidLinkExit): void;
}

/** The screens on which the user signs in to another bank and picks accounts there. */
export interface PlaidLink {
  create(configuration: { token: string }): {
    /**
     * Resolves once they are shown, and rejects when they can't be. Then a handler is called. Only the first call
     * counts.
     */
    open(handlers: PlaidLinkHandlers): Promise<void>;
  };
}
export declare const plaidLink: PlaidLink;
