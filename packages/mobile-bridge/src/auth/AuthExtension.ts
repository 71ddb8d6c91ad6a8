import { monotonicClock } from '@ledgora/platform';
import { isLegacyAdmin } from '../addresses/adminUrls';
import { openForPage } from '../client/openForPage';
import type { BaseWebViewClient, Extendable } from '../types/client';
import { type MobileBridgeEventType, MobileBridgeStandardEvent } from '../types/events';
import type {
  AdminStateMembers,
  AdminWebviewMembers,
  AnalyticsMembers,
  AuthMembers,
  TfaMembers,
} from '../types/members';
import { type AuthLease, WebviewAuthStateManager } from './AuthStateManager';
import {
  isIdentityWebviewLoginUrl,
  isLoginUrl,
  isPlaidOAuthUrl,
  isPlaidPage,
  isWithinSignIn,
} from './loginUrls';

const ATTEMPTS_WINDOW = 60_000;
const MAX_ATTEMPTS = 3;

type Client = Extendable<
  BaseWebViewClient & AnalyticsMembers & AdminStateMembers & AdminWebviewMembers & TfaMembers
>;

/** Pages of the admin never ask for a password: the app signs their web view in by itself. */
export class AuthExtension {
  extend(client: Client): AuthMembers & Pick<BaseWebViewClient, 'reload'> & { dispose(): void } {
    const { state } = client;
    let lease: AuthLease | undefined;
    let attempts: number[] = [];
    let isLoginRequested = false;
    let retry: ReturnType<typeof setTimeout> | undefined;
    let leave = () => {};
    const signInListeners: ((isByUser: boolean) => void)[] = [];
    let signInWebViews = (): Promise<unknown> => Promise.reject(new Error('Nobody is known yet'));
    /** Counts the uses of the view, so that the late result of an earlier sign-in is ignored. */
    let use = 0;

    const isAuthenticating = () => WebviewAuthStateManager.isAuthenticating();
    const track = (type: MobileBridgeEventType, url?: string) =>
      client.analytics.peek()?.trackEvent({ type, ...(url && { payload: { url } }) });

    const notifySignIn = (isByUser = false) => {
      for (const listener of signInListeners) listener(isByUser);
    };

    function countAttempts() {
      attempts = attempts.filter((time) => time > monotonicClock.now() - ATTEMPTS_WINDOW);
      return attempts.length;
    }
    function fail(reason: string) {
      track(MobileBridgeStandardEvent.AUTH_FAILURE);
      lease?.end();
      state.webViewState.value = {
        type: 'error',
        retryable: true,
        reason: `toravel-admin-auth: ${reason}`,
      };
    }
    function retryLater(error: unknown) {
      const count = countAttempts();
      if (count >= MAX_ATTEMPTS)
        return fail(`retries exhausted (${error instanceof Error ? error.message : error})`);
      retry = setTimeout(
        () => {
          // The sign-in may have worked although its answer failed, so the page is tried first.
          lease?.end();
          void client.loadPresentPage();
          track(MobileBridgeStandardEvent.AUTH_RETRY);
        },
        1000 * 2 ** (Math.max(count, 1) - 1),
      );
    }

    function handlePendingOrStaleAuth() {
      if (!lease || !state.isToravelWebViewEnabled.peek()) return false;
      const pending = lease.getPendingAuth();
      if (pending) {
        notifySignIn();
        void pending.then(() => client.loadPresentPage());
        return pending;
      }
      if (!lease.isAuthStale()) return false;
      void client.loadPresentPage();
      return true;
    }

    client.addLoadEndedListener(({ url }) => {
      if (url && !isAuthenticating()) track(MobileBridgeStandardEvent.FULL_PAGE_LOAD_SUCCESS, url);
    });
    client.addLoadRequestInterceptor(async (_request, next) => {
      await lease?.getPendingAuth();
      lease?.startLoading();
      return next();
    });
    client.addLoadFailedListener(({ url }) => {
      // A load that the sign-in itself has stopped isn't a failed sign-in.
      const isStopped = url && isLoginRequested && !isLoginUrl(url, state.shopDomain.peek());
      if (!isStopped) lease?.end();
    });

    function stop() {
      use++;
      clearTimeout(retry);
      lease?.end();
      attempts = [];
    }

    return {
      initializeAuthExtension(
        authenticateWebviews = () => Promise.reject(new Error('Nobody can be signed in')),
        getRedirectPathIfTfaChallenge,
        login,
        clearAllWebviewCookies,
        currentEmail,
        urlResolver,
      ) {
        lease = WebviewAuthStateManager.obtainLease();
        leave();
        leave = WebviewAuthStateManager.enter(currentEmail, () => void client.loadPresentPage());

        signInWebViews = () =>
          WebviewAuthStateManager.signIn(
            currentEmail,
            () => authenticateWebviews(state.initialAdminUrl.peek()),
            async () => clearAllWebviewCookies?.(),
          );
        function signIn() {
          const own = use;
          notifySignIn();
          attempts.push(monotonicClock.now());
          signInWebViews().then(
            () => {
              if (own !== use) return;
              track(MobileBridgeStandardEvent.AUTH_SUCCESS);
              lease?.success();
              void client.loadPresentPage();
            },
            (error) => own === use && retryLater(error),
          );
        }

        client.insertRequestInterceptor(async ({ url, from }, next) => {
          if (from === 'untrusted' && getRedirectPathIfTfaChallenge?.(url)) {
            // A page that is already visible stays; only an empty view shows the error.
            if (state.webViewState.peek() !== 'idle') fail('people have to ask for a second step');
            return false;
          }
          isLoginRequested = isLoginUrl(url, state.shopDomain.peek());
          // Any other page is loaded with the cookies of the latest sign-in.
          if (isWithinSignIn(url) && handlePendingOrStaleAuth()) return false;
          const isChallenged =
            getRedirectPathIfTfaChallenge &&
            login &&
            clearAllWebviewCookies &&
            currentEmail &&
            (await client.launchTfaEnrollFlow(
              authenticateWebviews,
              getRedirectPathIfTfaChallenge,
              login,
              clearAllWebviewCookies,
              currentEmail,
              url,
            ));
          if (isChallenged) {
            notifySignIn(true);
            return false;
          }

          if (isWithinSignIn(url)) {
            if (!isAuthenticating()) track(MobileBridgeStandardEvent.AUTH_ATTEMPT);
            lease?.start();
          }
          if (isIdentityWebviewLoginUrl(url)) {
            if (countAttempts() >= MAX_ATTEMPTS) fail('attempt throttle limit exceeded');
            else signIn();
            return false;
          }
          if (isLegacyAdmin(url)) {
            const target = await urlResolver?.(url);
            if (target) void client.loadUrl(target);
            return false;
          }
          const mayOpenBank = from === 'page' || isPlaidPage(client.pageUrl());
          if (mayOpenBank && isPlaidOAuthUrl(url)) return openForPage(url).then(() => false, next);
          if (!isAuthenticating()) track(MobileBridgeStandardEvent.FULL_PAGE_LOAD_ATTEMPT, url);
          return next();
        });
      },
      signInWebViews: () => signInWebViews(),
      handlePendingOrStaleAuth,
      isAuthenticating,
      addSignInListener: (listener) => void signInListeners.push(listener),
      giveUpSignIn() {
        stop();
        WebviewAuthStateManager.giveUp();
      },
      /** Only the user triggers this, so earlier automatic attempts don't count against the limit. */
      reload() {
        attempts = [];
        if (client.pageUrl()) client.reload();
        else void client.loadPresentPage();
      },
      resetAuth: stop,
      dispose() {
        leave();
        stop();
      },
    };
  }
}
