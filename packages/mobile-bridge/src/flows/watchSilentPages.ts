import { CACHED_WEBVIEW_PATH } from '../addresses/adminUrls';
import { isAdminUrl } from '../addresses/canonicalTargets';
import type { BaseWebViewClient } from '../types/client';
import { debounced } from './debounced';

/** A page that has loaded reports it within this time. */
export const PAGE_REPORT_TIMEOUT_MS = 5000;

type Client = Pick<BaseWebViewClient, 'addLoadEndedListener' | 'addLoadStartedListener'>;

/**
 * An admin page whose scripts fail never reports that it has loaded, and would keep the app waiting. So
 * `onSilence` is called after a while, unless `cancel` was called since the load began.
 */
export function watchSilentPages(client: Client, onSilence: (page: URL) => void) {
  let isSilent = false;
  let page: URL | undefined;
  const end = debounced(PAGE_REPORT_TIMEOUT_MS, () => isSilent && page && onSilence(page));
  client.addLoadStartedListener(() => {
    isSilent = true;
    end.cancel();
  });
  client.addLoadEndedListener(({ url }) => {
    if (!isSilent || !isAdminUrl(url) || url.endsWith(CACHED_WEBVIEW_PATH)) return;
    page = new URL(url);
    end.request();
  });
  return {
    cancel() {
      isSilent = false;
      end.cancel();
    },
  };
}
