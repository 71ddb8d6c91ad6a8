import { iife } from '../client/iife';
import type { BaseWebViewClient } from '../types/client';

/**
 * Lets the page's own router go to an address, which keeps the page alive. Gives false if the page
 * can't, "there" if it stands at this address already; rejects when it can't be asked.
 */
export const createNavBridgeScriptRunner =
  ({ evaluateJavaScript }: Pick<BaseWebViewClient, 'evaluateJavaScript'>) =>
  async (url: URL, replaces = true): Promise<boolean | 'there'> => {
    const route = JSON.stringify(url.pathname + url.search + url.hash);
    const answer = await evaluateJavaScript(
      iife(`
        // A router that was sent elsewhere keeps the address until it gets there.
        const isLeaving = window.__navBridge?.leaves === location.href;
        if (location.href === ${JSON.stringify(url.href)} && !isLeaving)
          return document.readyState === 'complete' ? 'there' : true;
        const isSameHost = location.hostname === ${JSON.stringify(url.hostname)};
        if (!isSameHost || !window.__navBridge?.replaceRoute) return false;
        window.__navBridge.leaves = location.href;
        window.__navBridge.replaceRoute(${route}, ${replaces});
        window.scrollTo(0, 0);
        return true;
      `),
    );
    return JSON.parse(answer);
  };
