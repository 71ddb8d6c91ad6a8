import { parseUrl } from '@ledgora/platform';
import { CACHED_WEBVIEW_PATH } from '../addresses/adminUrls';
import type { BaseWebViewClient, Extendable } from '../types/client';
import type { AdminStateMembers, AdminWebviewMembers, TfaMembers } from '../types/members';

/** The address to return to after the challenge; undefined if it is on another host. */
function returnUrl(path: string, challengedUrl: string): string | undefined {
  const origin = parseUrl(challengedUrl)?.origin;
  if (path.includes(CACHED_WEBVIEW_PATH) || !URL.canParse(path, challengedUrl)) return undefined;
  const target = new URL(path, challengedUrl);
  return target.origin === origin ? target.href : undefined;
}

/** For pages that require two-step authentication: the user sets it up in the app's login, and returns. */
export class TfaExtension {
  extend(
    client: Extendable<BaseWebViewClient & AdminStateMembers & AdminWebviewMembers>,
  ): TfaMembers {
    return {
      async launchTfaEnrollFlow(
        authenticateWebviews,
        getRedirectPathIfTfaChallenge,
        login,
        clearAllWebviewCookies,
        emailLoginHint,
        url,
      ) {
        const path = getRedirectPathIfTfaChallenge(url);
        if (!path) return false;
        const { initialAdminUrl: initialUrl, webViewState } = client.state;
        const initialAdminUrl = initialUrl.peek();
        const findPlace = () =>
          parseUrl(client.presentUrl.peek()?.() ?? initialUrl.peek())?.pathname;
        const place = findPlace();
        const page = client.pageUrl();
        const wasAtRest = webViewState.peek() === 'idle';

        async function enroll(path: string) {
          // After the login has closed, it takes a while until this page has loaded.
          if (!wasAtRest) webViewState.value = 'refreshing';
          const { userInfo } = await login({
            signUpEnabled: false,
            tfaPrompt: true,
            emailLoginHint,
          });
          // Without it the page would show the same challenge again.
          if (userInfo.tfaEnabled === false) throw new Error('Not now');
          if (findPlace() === place) webViewState.value = 'refreshing';
          await authenticateWebviews(initialAdminUrl)
            .catch(clearAllWebviewCookies)
            .catch(() => {});
          // The user has gone to another page meanwhile.
          if (findPlace() !== place) return;
          const target = returnUrl(path, url);
          if (target) await client.loadUrl(target);
          else await client.loadPresentPage();
        }
        enroll(path).catch(() => {
          // After a cancelled setup the present page stays. A screen without a page shows an error.
          if (wasAtRest || client.pageUrl() !== page) return;
          webViewState.value = {
            type: 'error',
            retryable: true,
            reason: 'toravel-admin-auth: two-step authentication was not set up',
          };
        });
        return true;
      },
    };
  }
}
