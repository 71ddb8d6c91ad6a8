import { lazyScreen } from '#components/lazy-screen';
import { KIVARO_ENABLED_FLAG } from '#core/flags';
import { defineRoute } from '#core/navigation';

export const kivaroRoute = defineRoute()({
  id: 'ledgora:kivaro',
  name: 'Kivaro',
  component: lazyScreen(() => import('./KivaroScreen').then((m) => m.KivaroScreen)),
  options: { headerShown: false },
  navigationType: 'screen',
  presentationStyle: 'webView',
  path: 'kivaro',
  linkable: false,
  title: { en: 'Kivaro' },
  eligibility: { deviceFlags: [KIVARO_ENABLED_FLAG] },
});
