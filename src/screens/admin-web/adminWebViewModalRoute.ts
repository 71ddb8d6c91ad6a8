import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';
import type { AdminWebViewParams } from './AdminWebViewScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      AdminWebViewModal: AdminWebViewParams | undefined;
    }
  }
}

export const adminWebViewModalRoute = defineRoute()({
  id: 'ledgora:admin-webview-modal',
  name: 'AdminWebViewModal',
  component: lazyScreen(() => import('./AdminWebViewScreens').then((m) => m.AdminWebViewScreen)),
  navigationType: 'modal',
  presentationStyle: 'webView',
  options: { animation: 'slide_from_bottom', presentation: 'fullScreenModal' },
  path: 'admin-webview-modal',
  linkable: false,
  title: { en: 'Admin' },
});
