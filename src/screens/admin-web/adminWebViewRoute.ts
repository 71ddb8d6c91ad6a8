import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { AdminWebViewParams } from './AdminWebViewScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AdminWebView: AdminWebViewParams | undefined;
    }
  }
}

export const adminWebViewRoute = defineRoute()({
  id: 'ledgora:admin-webview',
  name: 'AdminWebView',
  component: lazyScreen(() => import('./AdminWebViewScreens').then((m) => m.AdminWebViewScreen)),
  navigationType: 'screen',
  presentationStyle: 'webView',
  path: 'admin-webview',
  linkable: false,
  title: { en: 'Admin' },
});
