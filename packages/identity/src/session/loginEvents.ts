import type { Account } from '../account';
import type { IdentityAnalyticEvent } from '../events';

/** The attributes of all events of a login in the browser. */
export interface LoginAttributes {
  loginType: string;
  openBrowserInAccountCreation: boolean;
  userPresence: boolean;
  tfaPrompt: boolean;
  loginPrompt: boolean;
}

interface LoginOutcome {
  state: 'success' | 'failed' | 'cancelled';
  isSignUp: boolean;
  account?: Account;
  errorMessage?: string;
  errorDetails?: string;
  errorType?: string;
  errorStage?: string;
  amr?: string;
  observeParams?: LoginAttributes;
  signupFunnelUuid?: string;
  value?: number;
  observeLogPayload?: IdentityAnalyticEvent['observeLogPayload'];
}

const responseEvent =
  (type: string) =>
  (outcome: LoginOutcome): IdentityAnalyticEvent => {
    const { state, isSignUp, errorType, errorDetails, errorStage, amr, value } = outcome;
    const { signupFunnelUuid, account, errorMessage, observeLogPayload } = outcome;
    return {
      type,
      observePayload: {
        attributes: {
          state,
          isSignUp,
          errorType,
          errorDetails,
          errorStage,
          amr,
          ...outcome.observeParams,
        },
        ...(value !== undefined && { value }),
      },
      velotraxPayload: { isSignUp, signupFunnelUuid, account, errorMessage },
      ...(observeLogPayload && { observeLogPayload }),
    };
  };

export const buildLoginBrowserResponseAnalyticsEvent = responseEvent(
  'identity_mobile_login_browser_response',
);
export const buildLoginResponseAnalyticsEvent = responseEvent('identity_mobile_login_response');
