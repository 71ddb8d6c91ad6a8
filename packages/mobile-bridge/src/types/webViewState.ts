export interface WebViewError {
  type: 'error';
  retryable: boolean;
  reason: string;
  /** The page itself says that the server answered with an error. */
  source?: 'http';
}

export interface ExternalAppLaunched {
  type: 'externalAppLaunched';
  url: string;
}

/** The state of a web view, for loaders and errors. */
export type WebViewState =
  | 'loading'
  | 'refreshing'
  /** The page matches its screen, and nothing is in progress. */
  | 'idle'
  /** A screen was closed, and the page is going back. */
  | 'popping'
  /** The view couldn't be moved to another screen. */
  | 'errorTransporting'
  | ExternalAppLaunched
  | WebViewError;

const isError = (state: WebViewState): state is WebViewError =>
  typeof state === 'object' && state.type === 'error';
const isExternalAppLaunched = (state: WebViewState): state is ExternalAppLaunched =>
  typeof state === 'object' && state.type === 'externalAppLaunched';

export const WebViewStateHelpers = {
  isError,
  isExternalAppLaunched,
  isRetryableError: (state: WebViewState) => isError(state) && state.retryable,
  canTransitionToIdle: (state: WebViewState) => !isError(state) && !isExternalAppLaunched(state),
};
