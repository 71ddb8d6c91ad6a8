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

/** What a web view is doing, for the screens that show loaders and errors. */
export type WebViewState =
  | 'loading'
  | 'refreshing'
  /** The page matches the screen that shows it, and nothing is under way. */
  | 'idle'
  /** A screen has gone, and the page is catching up. */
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
