/** What screens that the phone draws itself may know of the business. */
export interface NativeBusiness {
  shopId?: string;
  businessId?: string;
  businessName?: string;
}

/** What such a screen tells when it has shown account numbers. */
export interface AccountNumbersShown {
  /** How long it took to show them, in seconds. */
  duration: number;
  status: string;
}

interface NativeContext {
  /** The word for a request to the shop's API; absent while nobody is signed in. */
  getAccessToken?: () => Promise<string | undefined>;
  shopApiHost?: string;
  business: NativeBusiness;
}

let context: NativeContext = { business: {} };
let report: ((shown: AccountNumbersShown) => void) | undefined;

/** Joins the app with the screens that the phone draws itself. */
export const nativeBridge = {
  /** Replaces what was handed over before. */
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

/** The other side: what a native screen calls. */
export const nativeSide = {
  context: () => context,
  accountNumbersShown: (shown: AccountNumbersShown) => report?.(shown),
};
