import { CACHED_WEBVIEW_PATH, parseUrl } from '../addresses/adminUrls';
import type { BaseWebViewClient, Extendable } from '../types/client';
import type { AdminStateMembers, AdminWebviewMembers, TfaMembers } from '../types/members';

/** The page that the challenged one asks for; none that lies on another host. */
function returnUrl(path: string, challengedUrl: string): string | undefined {
  const origin = parseUrl(challengedUrl)?.origin;
  if (path.includes(CACHED_WEBVIEW_PATH) || !URL.canParse(path, challengedUrl)) return undefined;
  const target = new URL(path, challengedUrl);
  return target.origin === origin ? target.href : undefined;
}

/** Some pages want two-step authentication. People set it up in the app's own sign-in, and then go on. */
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
          // Once the login's page has closed, it takes a while until this one is there.
          if (!wasAtRest) webViewState.value = 'refreshing';
          const { userInfo } = await login({
            signUpEnabled: false,
            tfaPrompt: true,
            emailLoginHint,
          });
          // The page would ask whoever puts it off again and again.
          if (userInfo.tfaEnabled === false) throw new Error('Not now');
          if (findPlace() === place) webViewState.value = 'refreshing';
          await authenticateWebviews(initialAdminUrl)
            .catch(clearAllWebviewCookies)
            .catch(() => {});
          // Whoever has left meanwhile doesn't wait for it any more.
          if (findPlace() !== place) return;
          const target = returnUrl(path, url);
          if (target) await client.loadUrl(target);
          else await client.loadPresentPage();
        }
        enroll(path).catch(() => {
          // Whoever gives up stays where they are. A screen that had no page yet can't wait for one.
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
