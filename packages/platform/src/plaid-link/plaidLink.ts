export interface PlaidLinkSuccess {
  /** A secret, good for connecting what was picked once. */
  publicToken: string;
  metadata: {
    institution?: { id: string; name: string };
    /** Those that were picked; `mask` are the last digits. */
    accounts: readonly { name?: string; mask?: string }[];
    linkSessionId: string;
  };
}

/** The person left, or something at their bank went wrong. */
export interface PlaidLinkExit {
  error?: { errorMessage: string };
}

export interface PlaidLinkHandlers {
  onSuccess(success: PlaidLinkSuccess): void;
  onExit(exit: PlaidLinkExit): void;
}

/** The screens on which people sign in to another bank and pick accounts there. */
export interface PlaidLink {
  create(configuration: { token: string }): {
    /** Resolves once they are shown, and rejects when they can't be. Then one of the handlers is called. */
    open(handlers: PlaidLinkHandlers): Promise<void>;
  };
}
export declare const plaidLink: PlaidLink;
