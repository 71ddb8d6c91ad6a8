import { parseUrl } from '@ledgora/platform';
import { iife } from '../client/iife';
import { nothingIfLate } from '../flows/flow';
import type { BaseWebViewClient } from '../types/client';

/**
 * Navigates by the page's own router, which keeps the document. Returns false if the page can't, and "there" if
 * it is at this address already; rejects when the page doesn't answer. Pages of other sites aren't asked: one
 * could pretend that it has navigated, and would be shown under the other page's title.
 */
export const createNavBridgeScriptRunner =
  ({ evaluateJavaScript, pageUrl }: Pick<BaseWebViewClient, 'evaluateJavaScript' | 'pageUrl'>) =>
  async (url: URL, replaces = true, isLeaving = false): Promise<boolean | 'there'> => {
    if (parseUrl(pageUrl())?.origin !== url.origin) return false;
    const route = JSON.stringify(url.pathname + url.search + url.hash);
    const answering = evaluateJavaScript(
      iife(`
        // A router keeps the old address until the next page has loaded.
        const isLeaving = ${isLeaving} || window.__navBridge?.leaves === location.href;
        const isThere = location.href === ${JSON.stringify(url.href)};
        const answer = isThere && document.readyState === 'complete' ? 'there' : true;
        if (isThere && !isLeaving) return answer;
        const isSameHost = location.hostname === ${JSON.stringify(url.hostname)};
        if (!isSameHost || !window.__navBridge?.replaceRoute) return false;
        window.__navBridge.leaves = isThere ? undefined : location.href;
        window.__navBridge.replaceRoute(${route}, ${replaces});
        if (!isThere) window.scrollTo(0, 0);
        return answer;
      `),
    );
    const answer = await nothingIfLate(answering);
    if (answer === undefined) throw new Error('The page does not answer.');
    return JSON.parse(answer);
  };
