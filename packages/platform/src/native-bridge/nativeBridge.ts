/** What the host application's native screens may know about the business. */
export interface NativeBusiness {
  shopId?: string;
  businessId?: string;
  businessName?: string;
}

/** What a native screen reports after it has shown account numbers. */
export interface AccountNumbersShown {
  /** How long it took to show them, in seconds. */
  duration: number;
  status: string;
}

interface NativeContext {
  /**
   * Returns the access token for requests to the shop's API; undefined while no user is signed in.
   */
  getAccessToken?: () => Promise<string | undefined>;
  shopApiHost?: string;
  business: NativeBusiness;
}

let context: NativeContext = { business: {} };
let report: ((shown: AccountNumbersShown) => void) | undefined;

/** Connects the app with the host application's native screens. */
export const nativeBridge = {
  /** Replaces the previous context. */
  share(next: NativeContext) {
    context = next;
  },
  onAccountNumbersShown(listener: typeof report) {
    report = listener;
    return () => {
      if (report === listener) report = undefined;
    };
  },
};

/** What native screens call. */
export const nativeSide = {
  context: () => context,
  accountNumbersShown: (shown: AccountNumbersShown) => report?.(shown),
};
