import { lazyScreen } from '#components/lazy-screen';

/** What the routes of all terms pages have in common. */
export const termsPage = {
  component: lazyScreen<any>(() =>
    import('./AdminWebViewScreens').then((m) => ({ default: m.AdminWebViewPageScreen })),
  ),
  navigationType: 'screen',
  presentationStyle: 'webView',
  linkable: true,
} as const;
