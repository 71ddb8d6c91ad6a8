import {
  composeDeeplinkHandlers,
  createDeeplinkHandler,
  type DeeplinkHandler,
} from '@ledgora/mobile-bridge';
import { StackActions } from '@react-navigation/native';
import { navigationRef } from '#core/navigation';
import type { AdminWebViewParams } from './AdminWebViewScreens';
import {
  isDoubleAdminLink,
  isExternalVendrixUrl,
  isStripeUrl,
  isSystemHandledUrl,
  openExternalUrlSafely,
} from './externalLinks';

/** Lets the menu or sheet with the link close before the page opens. */
const OPENING_DELAY = 200;

function openAdminPage({ pathname }: URL) {
  const path = pathname.replace('/admin', '').replace('/', '');
  setTimeout(() => {
    // The user has pressed the link twice.
    if (!navigationRef.isReady() || isOnTop(path)) return;
    const page = { path, isMobileBridgeLibraryEnabled: true };
    navigationRef.dispatch(StackActions.push('AdminWebView', page));
  }, OPENING_DELAY);
}

/** The page may have been opened by its path or by another page. */
function isOnTop(path: string) {
  const { name, params } = navigationRef.getCurrentRoute() ?? {};
  const page = params as AdminWebViewParams | undefined;
  return name === 'AdminWebView' && [page?.path, page?.pathname?.slice(1)].includes(path);
}

const handleLink = composeDeeplinkHandlers([
  ...[isExternalVendrixUrl, isStripeUrl, isSystemHandledUrl].map((matches) =>
    createDeeplinkHandler(
      ({ url }) => matches(url),
      ({ url }) => void openExternalUrlSafely(url),
    ),
  ),
  createDeeplinkHandler(
    ({ url }) => isDoubleAdminLink(url),
    ({ url }) => openAdminPage(url),
  ),
]);

/** Handles links on admin pages that lead out of their web view. */
export const useGlobalDeeplinkHandlers = (): DeeplinkHandler => handleLink;
