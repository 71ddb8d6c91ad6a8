import { lazyScreen } from '#components/lazy-screen';

/** The options that the routes of all terms pages share. */
export const termsPage = {
  component: lazyScreen<any>(() =>
    import('./AdminWebViewScreens').then((m) => m.AdminWebViewPageScreen),
  ),
  navigationType: 'screen',
  presentationStyle: 'webView',
  linkable: true,
} as const;
