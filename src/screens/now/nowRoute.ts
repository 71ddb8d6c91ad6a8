import { lazy } from 'react';
import { defineRoute } from '#app/navigators';

export const nowRoute = defineRoute()({
  id: 'ledgora:now',
  name: 'Now',
  component: lazy(() => import('./NowScreen').then((m) => ({ default: m.NowScreen }))),
  navigationType: 'tab',
  path: 'now',
  title: { en: 'Now' },
  tabConfig: {
    order: 2,
    icon: 'now',
    activeIcon: 'now-filled',
    accessibilityLabelKey: 'TabBar.now',
  },
});
