import { lazyScreen } from '#components/lazy-screen';
import { onSignOut } from '#core/account';
import { defineRoute } from '#core/navigation';
import { clearAllNowFeedDismissals } from './feedDismissals';

onSignOut({
  tags: ['useResetAccount', 'clearAllNowFeedDismissals'],
  message: 'Exception clearing Now feed dismissals',
  run: clearAllNowFeedDismissals,
});

export const nowRoute = defineRoute()({
  id: 'ledgora:now',
  name: 'Now',
  component: lazyScreen(() => import('./NowScreen').then((m) => m.NowScreen)),
  navigationType: 'tab',
  path: 'now',
  linkable: true,
  title: { en: 'Now' },
  tabConfig: {
    order: 2,
    icon: 'now',
    activeIcon: 'now-filled',
    accessibilityLabelKey: 'TabBar.now',
  },
  metadata: () => import('./nowMetadata').then((m) => m.nowMetadata),
});
